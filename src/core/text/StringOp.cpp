/*
 * Builds text in UTF-32, so that lengths, cuts and case changes work on code points; UTF-8 is
 * decoded on the way in and encoded again by `ToString`. Editing calls change the builder in place
 * and return it for chaining. `i()` hands out one shared builder, so a text must be taken out
 * before the next `i()` on the same thread clears it, even one inside the same expression.
 */
#include "core/text/StringOp.h"

#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/base/Utf8.h"

#include <algorithm>
#include <locale>
#include <thread>

namespace Zelkin {
namespace {

struct Shared {
    StringOp instance = StringOp::large();
    std::thread::id singletonThread = std::this_thread::get_id();
};

/// Knows every alphabet and is the same in every region.
const std::locale& Unicode() {
    static const std::locale unicode("C.UTF-8");
    return unicode;
}

bool IsBlank(char32_t character) {
    return std::isspace<wchar_t>(character, Unicode());
}

}  // namespace

StringOp& StringOp::i() {
    Shared& shared = engine::PerSession<Shared>();
    if (shared.singletonThread == std::this_thread::get_id()) return shared.instance.Clear();
    engine::Log::Error("Execute from another thread.");
    thread_local StringOp own;
    // Each call replaces the contents here too, so a reference kept from an earlier call sees the
    // builder emptied.
    return own = small();
}

StringOp StringOp::Create(int capacity) {
    StringOp builder;
    builder.SetCapacity(capacity);
    return builder;
}

StringOp& StringOp::operator+(const FormatArgument& value) {
    sb_ += engine::DecodeUtf8(value.Text());
    return *this;
}

StringOp& StringOp::operator+(const StringOp& other) {
    sb_ += other.sb_;
    return *this;
}

std::string StringOp::ToString() const {
    return engine::EncodeUtf8(sb_);
}

StringOp& StringOp::Clear() {
    sb_.clear();
    return *this;
}

StringOp& StringOp::Remove(int startIndex, int length) {
    // Written as a subtraction because `startIndex + length` could overflow. A start behind the
    // end makes the right side negative and is refused even for length 0.
    if (startIndex < 0 || length < 0 || length > Length() - startIndex) {
        throw std::out_of_range("the range lies outside the text");
    }
    sb_.erase(startIndex, length);
    return *this;
}

StringOp& StringOp::Replace(std::string_view oldValue, std::string_view newValue) {
    // An empty text would be found at every place, and the loop below might never end.
    if (oldValue.empty()) throw std::invalid_argument("the empty text cannot be replaced");
    const std::u32string from = engine::DecodeUtf8(oldValue), to = engine::DecodeUtf8(newValue);
    // Goes on behind the inserted text, which is not searched again: replacing "a" by "aa" turns
    // "aa" into "aaaa" and stops.
    for (size_t at = 0; (at = sb_.find(from, at)) != sb_.npos; at += to.size()) sb_.replace(at, from.size(), to);
    return *this;
}

StringOp& StringOp::ToLower() {
    // One character gives exactly one, so the length never changes.
    for (char32_t& character : sb_) character = std::tolower<wchar_t>(character, Unicode());
    return *this;
}

StringOp& StringOp::ToUpper() {
    for (char32_t& character : sb_) character = std::toupper<wchar_t>(character, Unicode());
    return *this;
}

StringOp& StringOp::TrimStart() {
    auto first = std::ranges::find_if_not(sb_, IsBlank);
    if (first != sb_.end()) sb_.erase(sb_.begin(), first);
    return *this;
}

StringOp& StringOp::TrimEnd() {
    auto last = std::find_if_not(sb_.rbegin(), sb_.rend(), IsBlank);
    // `base()` points just behind the last character that is not blank.
    if (last != sb_.rend()) sb_.erase(last.base(), sb_.end());
    return *this;
}

}  // namespace Zelkin
