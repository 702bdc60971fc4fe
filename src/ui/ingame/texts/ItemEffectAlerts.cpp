/*
 * Shows one of six badges and moves it between three places. ItemEffectAlerts::Init must run
 * before SetPos, because it picks the badge that gets the slot. AlertInGame::SetPos only notes
 * where a slide starts and how far it goes; OnFrame then moves the badge.
 */
#include "ui/ingame/texts/ItemEffectAlerts.h"

#include "core/numbers/EasingUtil.h"
#include "engine/object/Object.h"

namespace {

constexpr Vec2 AlertSlots[] = {{210, 1}, {420, 0.6f}, {605, 0.2f}};  // height and scale
constexpr float AlertSlideSeconds = 0.25f;
constexpr float AlertSettledSeconds = 5;  // an older one slides no more

}  // namespace

void AlertInGame::Init() {
    timeDestroy_ = 0;
    way_ = {};
    object().SetPosition({});
    object().SetLocalScale(Vec3(1));
}

void AlertInGame::SetPos(int slot) {
    // Slots count from 1 and the table from 0. Others take the nearest, so slot 5 gets {605, 0.2}.
    Vec2 goal = AlertSlots[std::clamp(slot, 1, 3) - 1];
    if (slot == 1) object().SetLocalPosition(engine::WithY(object().localPosition(), goal.x));
    timeTween_ = 0;
    from_ = {object().localPosition().y, object().localScale().y};
    // From slot 1 to 2 this is {420, 0.6} - {210, 1} = {210, -0.4}. For slot 1 the height was set
    // just above, so way_.x is 0 and OnFrame moves nothing.
    way_ = goal - from_;
}

void AlertInGame::OnFrame() {
    timeDestroy_ += engine::Time::Delta();
    if (timeDestroy_ >= AlertSettledSeconds || way_.x <= 0) return;
    timeTween_ += engine::Time::Delta();
    if (timeTween_ >= AlertSlideSeconds) return;
    Vec2 now = from_ + way_ * Zelkin::EasingUtil::SineOut(timeTween_, 0, 1, AlertSlideSeconds);
    object().SetLocalPosition(engine::WithY(object().localPosition(), now.x));
    object().SetLocalScale(Vec3(now.y));
}

void ItemEffectAlerts::Init(TYPE_ITEM itemType) {
    using enum TYPE_ITEM;
    // Cleared first, so that after an item without a badge SetPos does not move the previous one.
    currentAlert = nullptr;
    for (const auto& [type, alert] : {std::pair{fever, widFever},
                                      {shield, widShield},
                                      {score2x, widScore2X},
                                      {magnet, widMagnet},
                                      {giant, widGiant},
                                      {startBoost, widBoost}}) {
        alert->object().SetActive(type == itemType);
        if (type == itemType) currentAlert = alert;
    }
    if (currentAlert) currentAlert->Init();
}

void ItemEffectAlerts::SetPos(int slot) {
    if (currentAlert) currentAlert->SetPos(slot);
}
