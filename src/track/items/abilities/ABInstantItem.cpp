/*
 * Gives the car an item on Execute, by chance or for certain, and tells the recharge strategy when
 * it may come again. Timed effects set a cooldown of p2 seconds; the shield, whose end is not
 * known beforehand, sets a wait that OnParamEnd lifts.
 */
#include "track/items/abilities/ABInstantItem.h"

#include "core/numbers/MathUtil.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/car/CarControl.h"
#include "track/items/recharge/AbilityRechargeStrategy.h"

void ABInstantItem::Init() {
    AbilityBase::Init();
    if (itemType != TYPE_ITEM::shield) return;
    G.ED->AddEventListener(PlimboEventType::PARAM_END, this, &ABInstantItem::OnParamEnd);
}

void ABInstantItem::Execute() {
    const bool isCertain = itemType == TYPE_ITEM::fever || itemType == TYPE_ITEM::magnet;
    if (isCertain || Zelkin::MathUtil::RandomBool(p1)) GiveItem();
    // Also after a failed draw, so a miss uses up the turn.
    ars->Use();
}

void ABInstantItem::GiveItem() {
    using enum TYPE_ITEM;
    constexpr int MostBatteries = 3;
    switch (itemType) {
        case fever:
        case magnet:
        case score2x:
        case giant: car().UseItem(itemType, p2, p1); return ars->SetCooltime(p2);
        case shield: car().UseItem(shield); return ars->SetWait(true);
        case randomBooster: car().UseRandomItem(); return;
        case battery:
            // One battery for every 2 of p2: 5 gives two, 8 would give four but stops at three,
            // and less than 2 gives none.
            for (int left = std::min(engine::TruncateToInt(p2 / 2), MostBatteries); left > 0; --left) {
                car().UseItem(battery);
            }
            return;
        case score:
        case scoreBig:
        case coin:
        case coinBig:
        case batteryBig: car().UseItem(itemType); return;
        default: return;
    }
}

void ABInstantItem::OnParamEnd(const EParamEvent& event) {
    if (event.paramName == "shield") ars->SetWait(false);
}
