/*
 * Reads clips from template nodes and works out a track's value at a given time. An entry's key
 * names the object path, the property and perhaps an axis; these are settled first, since they
 * decide how the keys' values are read. Reading leaves the keys sorted by time and never empty,
 * and both the evaluation and the computed clip length rely on that.
 */
#include "engine/animation/Clip.h"

#include <algorithm>

namespace engine {
namespace {

using Property = Track::Property;

/// Takes what follows the last dot off the text; all of it when there is no dot.
std::string TakeLastWord(std::string& text) {
    // Without a dot, `npos + 1` wraps to 0, so the word is the whole text.
    size_t dot = text.rfind('.');
    std::string word = text.substr(dot + 1);
    text.resize(dot == text.npos ? 0 : dot);
    return word;
}

Vec4 ReadValue(const Track& track, const Node& node) {
    if (track.property == Property::active) return Vec4(node.AsFlag());
    if (track.property == Property::alpha || track.axis >= 0) return Vec4(ReadAs<float>(node));
    if (track.property != Property::color) return Vec4(ReadAs<Vec3>(node), 0);
    auto [r, g, b, a] = ReadAs<Color>(node);
    return {r, g, b, a};
}

/// "0.5: value" or "0.5: [value, ease]"; a vector's numbers need no brackets of their own.
Track::Key ReadKey(const Track& track, Node node) {
    std::optional<float> time = ParseFloat(node.key);
    // Written as a negated range so that NaN, which fails every comparison, is refused too.
    if (!time || !(*time >= 0 && *time < 1e6f)) node.Fail(fmt::format("'{}' is not a time in seconds", node.key));

    Track::Key key{*time};
    // The last item is an ease when it is no number. [1, 2, 3] stays a plain vector, while [1, 2,
    // 3, outQuad] loses its last item and the rest is the vector. The node is a copy, so removing
    // the item leaves the caller's intact.
    if (node.isList() && node.items.size() > 1 && !ParseFloat(node.items.back().AsText())) {
        key.ease = ReadAs<Ease>(node.items.back());
        node.items.pop_back();
    }
    // After the ease is gone, [5, outQuad] is a list of one, which has to be unwrapped to be read
    // as 5.
    key.value = ReadValue(track, node.isList() && node.items.size() == 1 ? node.items[0] : node);
    return key;
}

}  // namespace

void Track::ReadFrom(const Node& entry, const Reading&) {
    source = {.file = entry.file, .line = entry.line};
    path = entry.key;
    std::string word = TakeLastWord(path);
    // "Hand.position.y" gives axis 1, then the property position, and leaves the path "Hand".
    if (word == "x" || word == "y" || word == "z") {
        axis = word[0] - 'x';
        word = TakeLastWord(path);
    }
    std::optional<Property> named = ParseEnum<Property>(word);
    // Relies on the order of `Property`: those that have axes come first, up to `scale`.
    if (!named || (axis >= 0 && *named > Property::scale)) {
        entry.Fail(fmt::format(
            "'{}' must end in position, rotation or scale (or their .x, .y, .z), color, alpha or active", entry.key));
    }
    property = *named;

    for (const Node& key : entry.AsMap()) keys.push_back(ReadKey(*this, key));
    if (keys.empty()) entry.Fail("a track needs a key");
    // Stable, so keys with equal times keep their written order and the last of them holds from
    // that time on.
    std::ranges::stable_sort(keys, {}, &Key::time);
}

Vec4 Track::ValueAt(float time, Ease usualEase) const {
    // Finds the first key later than `time`. The key before it is therefore strictly earlier than
    // `next`, and the division below cannot be by zero. With keys at 1 and 3, time 1.5 gives a
    // progress of 0.25.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return next->value;
    const Key& last = next[-1];
    // A flag has nothing between on and off, so it keeps the last key's value until the next key
    // is reached.
    if (next == keys.end() || property == Property::active) return last.value;
    float progress = (time - last.time) / (next->time - last.time);
    return Mix(last.value, next->value, Eased(next->ease == Ease::unset ? usualEase : next->ease, progress));
}

void Clip::Tracks::ReadFrom(const Node& node, const Reading&) {
    for (const Node& entry : node.AsMap()) ReportingMistakes([&] { push_back(ReadAs<Track>(entry)); });
}

std::shared_ptr<Clip> Clip::FromNode(const Node& entry) {
    auto clip = std::make_shared<Clip>(ReadAs<Clip>(entry));
    clip->name = entry.key;
    // A given length stands even if keys or events lie beyond it.
    if (clip->length > 0) return clip;

    clip->length = 0;
    for (const Track& track : clip->tracks) clip->length = std::max(clip->length, track.keys.back().time);
    for (const ClipEvent& event : clip->events) clip->length = std::max(clip->length, event.time);
    return clip;
}

}  // namespace engine
