/*
 * Builds a reward from a reply, a JSON text or three plain values. A kind other than `none` gets
 * its texts and icon from the reward table and throws when the table lacks it. The picture of a
 * car or pet is set only by `Init`, from the product id.
 */
#include "model/records/DReward.h"

#include "constants/TemplateUtil.h"
#include "model/records/Reading.h"
#include "storage/tables/Tables.h"

using namespace Reading;

namespace {

void DescribeKind(DReward& reward) {
    int id = static_cast<int>(reward.type);
    const RowRewardType& row = TableRewardType::instance().GetInfo(id);
    // A row with another id means that the table does not have this kind.
    if (row.id != id) throw std::out_of_range(fmt::format("there is no reward type {}", id));
    reward.name = row.name();
    reward.desc = row.desc();
    reward.icon = row.icon;
}

}  // namespace

DReward::DReward(const Dict& json) {
    Init(json);
}

DReward::DReward(std::string_view jsonText) : DReward(ParseDict(jsonText)) {}

DReward::DReward(TYPE_REWARD type, int param, int amount) : type(type), param(param), amount(amount) {
    if (type != TYPE_REWARD::none) DescribeKind(*this);
}

std::vector<DReward> DReward::ParseList(const List& list) {
    std::vector<DReward> rewards;
    Take(list, rewards);
    return rewards;
}

void DReward::Init(const Dict& json) {
    // The short key wins; the long one is required only when the short one is absent.
    if (!Read(json, "rt", type)) Require(json, "type", type);
    if (!Read(json, "rp", param)) Require(json, "param", param);
    if (!Read(json, "ra", amount)) Require(json, "amount", amount);
    if (type == TYPE_REWARD::none) return;

    ext = nullptr;
    bube = 0;
    if (json.Has("ext")) {
        if (json["ext"].Is<Dict>()) {
            ext = MakeChecked<Dict>(json["ext"].AsDict());
            // For a draw this replaces the grade: grade 3 with `pid` 1005 ends as `param` 1005.
            Read(*ext, "pid", param);
            Read(*ext, "bube", bube);
        }
        // Done before the kind is described, so that name and icon are those of a car, not of a
        // draw.
        if (type == TYPE_REWARD::carGatcha) type = TYPE_REWARD::car;
        if (type == TYPE_REWARD::petGatcha) type = TYPE_REWARD::pet;
    }

    DescribeKind(*this);
    if (type == TYPE_REWARD::car) texture = TemplateUtil::GetCarImg(param);
    if (type == TYPE_REWARD::pet) texture = TemplateUtil::GetPetImg(param);
}

DPromotionReward::DPromotionReward(std::string_view jsonText) : DPromotionReward(ParseDict(jsonText)) {}

void DPromotionReward::Init(const Dict& json) {
    DReward::Init(json);
    Read(json, "appId", appId);
}
