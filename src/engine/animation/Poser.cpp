/*
 * Turns each track of a clip into a write to one property of one object below the root. Bind
 * resolves tracks to channels and remembers them by the clip's address, so a track list must keep
 * its order and size once bound. Clips that move the same property of the same object share a
 * channel, which lets the next clip blend from what the last one left. BeginBlend has to come
 * before an Apply or Release with a blend below 1, since both start from blendFrom.
 */
#include "engine/animation/Poser.h"

#include "engine/animation/Tintable.h"

namespace engine {
namespace {

using Property = Track::Property;

bool IsTint(Property property) {
    return property == Property::color || property == Property::alpha;
}

Ref<Object> FindPart(Object& root, const std::string& path) {
    if (path.empty()) return &root;
    const Ref<Object> child = root.FindChild(path);
    return child ? child : root.FindBelow(path);
}

Tintable* TintOf(const Object& object) {
    Scratch<Ref<Component>> components;
    object.GetAll(components);
    for (const Ref<Component>& component : components) {
        if (auto* tintable = dynamic_cast<Tintable*>(component.get())) return tintable;
    }
    return nullptr;
}

}  // namespace

void Poser::Apply(Object& root, const Clip& clip, float time, float blend) {
    const Track* track = clip.tracks.data();
    for (Channel* channel : Bind(root, clip)) {
        if (channel) channel->Write(*track, track->ValueAt(time, clip.ease), blend);
        // Also for a null channel, or the later tracks would be written to their neighbours'
        // channels.
        ++track;
    }
}

void Poser::BeginBlend(Object& root, const Clip& clip) {
    Bind(root, clip);
    // Goes over the channels of all clips bound so far, not only this one's, so that a Release of
    // the old clip has its start as well.
    for (auto& [key, channel] : channels_) {
        if (channel.target) channel.blendFrom = channel.Read();
    }
}

void Poser::Release(Object& root, const Clip& clip, float blend) {
    const Track* track = clip.tracks.data();
    for (Channel* channel : Bind(root, clip)) {
        // A switch cannot blend, and flicking it twice a frame would restart whatever it switches.
        if (channel && track->property != Property::active) channel->Write(*track, channel->rest, blend);
        ++track;
    }
}

Vec4 Poser::Channel::Read() const {
    if (IsTint(property)) {
        Tintable* tintable = TintOf(*target);
        Color color = tintable ? tintable->tint() : White;
        return property == Property::alpha ? Vec4(color.a) : Vec4(color.r, color.g, color.b, color.a);
    }
    if (property == Property::position) return Vec4(target->localPosition(), 0);
    if (property == Property::scale) return Vec4(target->localScale(), 0);
    if (property == Property::active) return Vec4(target->activeSelf());
    // Many angles give one rotation, such as 370 and 10, so the written ones count for as long as
    // the object still has their rotation. Once something else has turned it, they are read anew.
    return FromEuler(written) == target->localRotation() ? written : Vec4(target->localEuler(), 0);
}

void Poser::Channel::Write(const Track& track, Vec4 wanted, float blend) {
    if (!target) return;
    if (blend < 1 && property != Property::active) {
        Vec4 way = wanted - blendFrom;
        // Whole turns are dropped to go the short way: from 350 to 10 the way is -340, which
        // becomes 20, and half a blend gives 360.
        if (property == Property::rotation) way -= glm::round(way / 360.f) * 360.f;
        wanted = blendFrom + way * blend;
    }
    if (track.axis >= 0) {
        float number = wanted[track.axis];
        // Read only now, so that a track for x keeps the y that another track wrote just before.
        wanted = Read();
        wanted[track.axis] = number;
    }
    written = wanted;

    Tintable* tintable = IsTint(property) ? TintOf(*target) : nullptr;
    if (IsTint(property) && !tintable) return;
    switch (property) {
        case Property::position: return target->SetLocalPosition(wanted);
        case Property::rotation: return target->SetLocalEuler(wanted);
        case Property::scale: return target->SetLocalScale(wanted);
        case Property::color: return tintable->SetTint({wanted.r, wanted.g, wanted.b, wanted.a});
        case Property::alpha: return tintable->SetTint(tintable->tint().WithAlpha(Clamp01(wanted.x)));
        case Property::active: return target->SetActive(wanted.x != 0);
    }
}

const std::vector<Poser::Channel*>& Poser::Bind(Object& root, const Clip& clip) {
    auto [place, isNew] = bound_.try_emplace(&clip);
    std::vector<Channel*>& channels = place->second;
    if (isNew) {
        for (const Track& track : clip.tracks) channels.push_back(ChannelFor(root, track));
    }
    // A part may have been exchanged for another of its name.
    for (size_t i = 0; i < channels.size(); ++i) {
        // A track that found no part stays null and is not tried again, so its report comes once.
        // A lost target is bound anew only when its path leads somewhere.
        const bool hasGone = channels[i] && !channels[i]->target;
        if (hasGone && FindPart(root, clip.tracks[i].path)) channels[i] = ChannelFor(root, clip.tracks[i]);
    }
    return channels;
}

Poser::Channel* Poser::ChannelFor(Object& root, const Track& track) {
    const Ref<Object> target = FindPart(root, track.path);
    if (!target || (IsTint(track.property) && !TintOf(*target))) {
        track.source.Report(target ? fmt::format("'{}' has nothing with a colour", target->path())
                                   : fmt::format("there is no object '{}' below '{}'", track.path, root.path()));
        return nullptr;
    }
    // Pointers into a std::map outlive later insertions, which bound_ relies on.
    auto [place, isNew] = channels_.try_emplace({target.id(), track.property}, Channel{target, track.property});
    Channel& channel = place->second;
    // Only a new channel takes its rest; a second clip would otherwise store the pose that the
    // first had put there.
    if (isNew) channel.rest = channel.Read();
    return &channel;
}

}  // namespace engine
