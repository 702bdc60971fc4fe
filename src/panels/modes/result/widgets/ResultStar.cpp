/*
 * Compares the run's score with the stage's star thresholds and shows the result as lit or unlit
 * stars. Init counts the stars and leaves each one dark, listening for its own success event.
 * PlayAct only runs the tween, since those events do the lighting, while SkipAct lights the first
 * starNum_ stars itself and so needs Init before it.
 */
#include "panels/modes/result/widgets/ResultStar.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/sequence/Steps.h"
#include "play/Game.h"

#include <algorithm>

void ResultStar::Init() {
    const DAdventureStage& stage = *G.LOBBY_ADV->stage;
    // Equality counts: thresholds 100, 200 and 300 with a score of 200 give 2.
    starNum_ = std::ranges::count_if(stage.starMission, [](int score) { return Game.result->score() >= score; });
    tweenPosForAct->StopAt(0);
    for (const auto& label : stageList) label->SetText(Format(Localization2::Get("@UI_DYN_STAGE"), stage.id));

    using enum PlimboEventType;
    size_t index = 0;
    for (const PlimboEventType earned : {GET_SUCCESS_STAR_1, GET_SUCCESS_STAR_2, GET_SUCCESS_STAR_3}) {
        const Star& star = starList.at(index++);
        star.on->SetActive(false);
        star.off->SetActive(true);
        const auto light = [on = star.on](const EUIEvent&) { on->SetActive(true); };
        G.ED->AddEventListener(earned, EventDispatcher::Listener<EUIEvent>{this, light});
    }
}

void ResultStar::PlayAct(Action onEnd) {
    Steps::Restart(tweenPosForAct, std::move(onEnd));
}

void ResultStar::SkipAct(Action onEnd) {
    tweenPosForAct->StopAt(1);
    for (int i = 0; i < starNum_; ++i) starList.at(i).on->SetActive(true);
    onEnd();
}
