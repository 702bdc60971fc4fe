// What the tests of rewards share: all that the player owns, the card on the screen, and an impatient player.
#pragma once

#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/ui/UiRoot.h"
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "panels/rewards/card/ItemInfo.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

using Wealth = std::map<TYPE_REWARD, int>;

inline Wealth Owned() {
    using enum TYPE_REWARD;
    Wealth owned{{coin, G.MONEY->coin}, {cube, G.MONEY->cube}, {bube, G.MONEY->bube}};
    for (TYPE_REWARD item : {booster1, booster2, booster3, revive, retryCrazy, carGatchaTicket, petGatchaTicket}) {
        owned[item] = G.ME->GetItemCount(item);
    }
    return owned;
}

inline Wealth operator+(Wealth wealth, const DReward& reward) {
    wealth.at(reward.type) += reward.amount;
    return wealth;
}

inline DReward RewardOnTheCard() {
    return PopupControl::GetTopPopup()->object().GetBelow<ItemInfo>(engine::Among::all)->reward;
}

inline bool Shows(std::string_view path) {
    return bool(engine::Scene::Find(path));
}

/// Collects the `num` of every interface event of one type.
struct Overheard : engine::Tracked {
    explicit Overheard(PlimboEventType type) {
        EventWatch::Get().onEvent.Add({this, [this, type](const EventBase& event) {
                                           if (event.type == type)
                                               nums.push_back(dynamic_cast<const EUIEvent&>(event).num);
                                       }});
    }

    std::vector<int> nums;
};

/// Taps, double-taps and presses keys until the event comes: in every frame with seed 0, else in every third or so.
/// The taps fall on these places of the canvas.
inline void PesterUntil(Visit& visit, const std::string& event, const std::vector<Vec2>& places, int seed) {
    using Kind = engine::InputEvent::Kind;
    engine::Random random(seed);
    const auto post = [](Kind kind, engine::Key key, Vec2 point) { engine::Input::Post({kind, key, point, 0, ""}); };

    for (int frame = 0; !visit.Heard(event); ++frame, RunFrames()) {
        if (frame > 3000) throw std::runtime_error("no '" + event + "' while being pestered");
        if (seed != 0 && random.Int(0, 3) != 0) continue;
        const Ref<engine::UiRoot> root = PopupControl::FindRootUI()->Get<engine::UiRoot>();
        const Vec2 point = root->WorldToScreen(root->object().ToWorld(Vec3(places[random.Int(0, places.size())], 0)));
        for (int taps = random.Int(0, 3); taps > 0; --taps) {
            post(Kind::pointerDown, {}, point);
            post(Kind::pointerUp, {}, point);
        }
        for (const engine::Key key : {engine::Key::escape, engine::Key::space}) {
            if (random.Int(0, 2) == 0) continue;
            post(Kind::keyDown, key, {});
            post(Kind::keyUp, key, {});
        }
    }
}

inline constexpr Vec2 ClaimButton{0, -576};
