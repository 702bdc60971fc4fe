/*
 * Converts a member to and from the short-keyed JSON of replies.
 */
#include "server/state/CRaceUser.h"

#include "core/values/JsonExtensions.h"

CRaceUser CRaceUser::FromJson(const Dict& json) {
    const auto number = [&](std::string_view key) { return Zelkin::JsonExtensions::GetInt(json, key, 0); };
    const auto text = [&](std::string_view key) { return Zelkin::JsonExtensions::GetString(json, key, ""); };
    // The values are matched to the fields by position, so this order must follow the declarations
    // in the struct.
    return {number("dix"),  number("uid"),  text("country"), text("nick"),    number("car"),      number("pet"),
            number("cars"), number("pets"), number("stage"), number("stars"), number("rac_rank"), number("rac_score")};
}

Dict CRaceUser::ToJson() const {
    // "face" goes out empty and FromJson does not read it; the other keys are the same both ways.
    return {
        {"dix", dataIndex}, {"uid", uid},          {"country", country},    {"nick", nick}, {"face", ""},
        {"car", car},       {"pet", pet},          {"cars", cars},          {"pets", pets}, {"stage", stage},
        {"stars", stars},   {"rac_rank", racRank}, {"rac_score", racScore},
    };
}
