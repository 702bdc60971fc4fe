/*
 * Dresses the loading screen with a tip, two localized texts and a background colour.
 * `SetRandomStyle` clears the old tip, has `GetTutorialInfo` choose and create one for the stage,
 * and hangs it on `pivot`. The draws go through `GetRange`, which uses a generator of its own kept
 * for the session.
 */
#include "ui/common/CommonLoadingPanel.h"

#include "core/text/Localization2.h"
#include "engine/base/Session.h"
#include "engine/math/Random.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/ingame/LoadingTutorial.h"

#include <algorithm>

namespace {

// A stage that brings something new shows its tip; the others show any of those met so far.
struct Tip {
    const char* path;
    int stage;
};
// Must stay in ascending order of stage: `GetTutorialInfo` takes the number of tips met as the end
// of its range of indices.
constexpr Tip Tips[] = {
    {"Loading/Combo", 1},      {"Loading/CheckPoint", 3},  {"Loading/Monster1", 4},   {"Loading/RandomBox", 6},
    {"Loading/DoubleJump", 7}, {"Loading/BossAttack", 10}, {"Loading/SuperJump", 11}, {"Loading/Pause", 13},
    {"Loading/Chaser", 15},    {"Loading/SafeArea", 17},
};

constexpr Color Blue{68 / 255.f, 178 / 255.f, 229 / 255.f};
constexpr Color Backgrounds[] = {Blue, {140 / 255.f, 194 / 255.f, 70 / 255.f}, Blue, {1, 192 / 255.f, 0}};

// It follows the session's seed without drawing from the generator that the play depends on.
struct TipChance : engine::Random {
    // `Random(Global())` is a copy, and `Bits` advances only that copy.
    TipChance() : Random(Random(Global()).Bits()) {}
};

}  // namespace

CommonLoadingPanel& CommonLoadingPanel::SetRandomStyle() {
    RemoveTip();
    if (const Ref<LoadingTutorial> tip = GetTutorialInfo()) {
        lblMessage->SetText(tip->GetTip());
        tip->object().SetParent(pivot, engine::Keep::localPose);
        tip->object().SetLocalPosition(Vec3(0));
        tip->object().SetLocalScale(Vec3(1));
    }
    lblTip->SetText(Localization2::Get("@AD_0211"));
    lblLoading->SetText(Localization2::Get("@AD_0275"));
    sprBg->color = Backgrounds[GetRange(0, std::size(Backgrounds))];
    return *this;
}

Ref<LoadingTutorial> CommonLoadingPanel::GetTutorialInfo() {
    int stage = G.curPlayingAdvStage;
    // The `+ 1` takes in the last cleared stage, as the upper end is left out: with 8 cleared the
    // draw is from 1 to 8.
    if (stage == 0) stage = GetRange(1, (G.ME ? G.ME->finalClearedStageId : 0) + 1);

    const Tip* tip = std::ranges::find(Tips, stage, &Tip::stage);
    if (tip == std::end(Tips)) {
        // For stage 5, which has no tip of its own, those of 1, 3 and 4 are met: `met` is 3 and
        // the index 0, 1 or 2. Below stage 1 all ten count.
        const int met =
            std::ranges::count_if(Tips, [stage](const Tip& each) { return stage < 1 || each.stage < stage; });
        tip = &Tips[GetRange(0, met)];
    }
    const Ref<Object> made = Zelkin::ResourceAssetProvider::CreateSceneObject(tip->path);
    return made ? made->Get<LoadingTutorial>() : nullptr;
}

int CommonLoadingPanel::GetRange(int min, int max) {
    return engine::PerSession<TipChance>().Int(min, max);
}

void CommonLoadingPanel::RemoveTip() {
    if (!pivot) return;
    for (const Ref<Object>& tip : pivot->children()) tip->Destroy();
}
