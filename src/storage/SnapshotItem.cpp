#include "storage/SnapshotItem.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/text/Format.h"

namespace Zelkin {

SnapshotItem SnapshotItem::Parse(std::string_view text) {
    std::vector<std::string> parts = engine::Split(text, ":");
    std::optional<int> kind = parts.size() >= 4 ? engine::ParseInt(parts[1]) : std::nullopt;
    if (!kind) throw engine::FormatError(fmt::format("the saved item '{:.60}' is damaged", parts[0]));
    return {{parts[0], static_cast<DataSnapshot::ValueType>(*kind), parts[2] == "1"}, parts[3]};
}

std::string SnapshotItem::Text() const {
    return fmt::format("{}:{}:{:d}:{}", key, static_cast<int>(type), isEncrypted, field);
}

std::string SnapshotItem::Encode(const std::string& text) {
    return ConvertUtil::StringToBase64(text);
}

std::string SnapshotItem::Encode(int number) {
    return Encode(std::to_string(number));
}

std::string SnapshotItem::Encode(float number) {
    return Encode(ToText(number, "0.0000"));
}

void SnapshotItem::Decode(std::string_view field, std::string& text) {
    text = ConvertUtil::Base64ToString(field);
}

void SnapshotItem::Decode(std::string_view field, int& number) {
    number = engine::Value(ConvertUtil::Base64ToString(field)).AsInt();
}

void SnapshotItem::Decode(std::string_view field, float& number) {
    std::string text = ConvertUtil::Base64ToString(field);
    std::ranges::replace(text, ',', '.');  // it may have been written where the decimal mark is a comma
    number = engine::Value(text).AsFloat();
}

void SnapshotItem::Decode(std::string_view field, bool& flag) {
    flag = ConvertUtil::Base64ToString(field) == "1";
}

}  // namespace Zelkin
