/*
 * Places the presents, keeps them clear of the car, and plays their opening and their drop.
 * SetRewardBoxes fills rewardBoxes_ by stage and may keep one hidden in nextRewardBox_; each
 * arrival of the car then updates how those in the map look. Play takes a present out of the map
 * before its clip runs, and FallNextRewardBox brings out the hidden one. Both acts hold the input
 * through the same blockScreen_ and let go of it before they report their end.
 */
#include "lobby/stagemap/acts/AdvClearRewardActor.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/MeshRenderer.h"
#include "lobby/stagemap/actors/Leaps.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureStage.h"
#include "model/records/DUserMe.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/BlockScreen.h"

namespace {

constexpr float FaintBoxAlpha = 0.3f;
constexpr float BoxLiftOverCar = 1.5f;
constexpr float BoxFallHeight = 2;
constexpr float BoxFallSeconds = 1;

void SetBoxAlpha(Object& box, float alpha) {
    for (const auto& renderer : box.FindBelow("PIM_Model")->GetAllBelow<engine::MeshRenderer>(engine::Among::all)) {
        renderer->OwnMaterial().color.a = alpha;
    }
}

}  // namespace

void AdvClearRewardActor::SetRewardBoxes(const StageBlocks& stageBlockList) {
    rewardBoxes_.clear();
    nextRewardBox_ = {};
    for (const Ref<LobbyStageMapBlock>& block : stageBlockList) {
        // The blocks come sorted by stage, so the stage cleared last is met before any stage
        // ahead. If stage 12 was cleared last with its reward still to show, and 14 is the next
        // with one, 12 gets a visible present and 14 a hidden one.
        if (IsCurrentRewardActStage(block->StageID)) {
            CreateRewardObject(*block);
        } else if (IsRewardStage(block->StageID)) {
            // Must be asked before the next line, which itself adds to rewardBoxes_ and would make
            // every present wait.
            const bool mustWait = !rewardBoxes_.empty();
            const Ref<Object> box = CreateRewardObject(*block);
            box->SetActive(!mustWait);
            if (mustWait) nextRewardBox_ = box;
            break;
        }
    }
    UpdateRewardBoxAlpha(G.stageId);
}

void AdvClearRewardActor::Play(int stageID, Action onEnd) {
    const auto found = rewardBoxes_.find(stageID);
    if (found == rewardBoxes_.end()) return onEnd();
    const Ref<Object> box = found->second;
    // The box was copied out first, since erasing ends the iterator. Out of the map, it is no
    // longer touched by UpdateRewardBoxAlpha when the car arrives somewhere.
    rewardBoxes_.erase(found);  // from here on its clip says how it looks
    // It may still be faint from the car standing on its stage.
    SetBoxAlpha(*box, 1);
    StartRoutine(PlayAni(box, std::move(onEnd)));
}

void AdvClearRewardActor::FallNextRewardBox(float delay, Action onEnd) {
    if (!nextRewardBox_) return onEnd();
    // Held from before the delay until the present has landed.
    blockScreen_ = PopupControl::HoldBlockPopup();
    After(engine::Seconds(delay), [this, onEnd] { DropNextRewardBox(onEnd); });
}

bool AdvClearRewardActor::IsCurrentRewardActStage(int stageID) {
    return G.advClearReward && stageID == G.ME->finalClearedStageId;
}

bool AdvClearRewardActor::IsRewardStage(int stageID) {
    // Stages up to the one cleared last never count, whatever reward their record names.
    return stageID > G.ME->finalClearedStageId && DAdventureStage(stageID).clearRt != 0;
}

void AdvClearRewardActor::OnCreated() {
    G.ED->AddEventListener(PlimboEventType::MOVE_END_CHARACTER_ON_STAGE_MAP, this,
                           &AdvClearRewardActor::OnMoveEndPlimboOnStageMap);
}

Ref<Object> AdvClearRewardActor::CreateRewardObject(const LobbyStageMapBlock& block) {
    const Ref<Object> box = Zelkin::ResourceAssetProvider::Load(REWARD_BOX_PATH)->Instantiate(&block.object());
    rewardBoxes_[block.StageID] = box;
    return box;
}

void AdvClearRewardActor::OnMoveEndPlimboOnStageMap(const EUIEvent& arrival) {
    UpdateRewardBoxAlpha(arrival.stageID);
}

void AdvClearRewardActor::UpdateRewardBoxAlpha(int stageID) {
    for (const auto& [stage, box] : rewardBoxes_) {
        const bool isOverCar = stage == stageID;
        SetBoxAlpha(*box, isOverCar ? FaintBoxAlpha : 1);
        // The place is relative to the stage's block, so a present that the car has left comes
        // down to 0 again.
        box->SetLocalPosition({0, isOverCar ? BoxLiftOverCar : 0, 0});
    }
}

Routine AdvClearRewardActor::PlayAni(Ref<Object> box, Action onEnd) {
    blockScreen_ = PopupControl::HoldBlockPopup();
    co_await engine::Seconds(ANI_DELAY);
    const Ref<engine::ClipPlayer> player = box->GetBelow<engine::ClipPlayer>(engine::Among::all);
    player->Play(ACT_ANI_NAME);
    while (player->isRunning() && player->IsPlaying(ACT_ANI_NAME)) co_await engine::NextFrame();
    // Or it would be back, in its first clip, whenever a page has hidden the map.
    box->SetActive(false);
    // Let go before onEnd: if that starts FallNextRewardBox, the new hold lands in this same
    // member, and a later reset would drop it.
    blockScreen_.reset();
    onEnd();
}

void AdvClearRewardActor::DropNextRewardBox(Action onEnd) {
    // Emptied here, so that a later FallNextRewardBox ends at once. The present stays in
    // rewardBoxes_ and goes on making room for the car.
    const Ref<Object> box = std::exchange(nextRewardBox_, {});
    box->SetActive(true);
    const Ref<CharacterFall> fall = box->Add<CharacterFall>();
    fall->SetCharacter(box);
    const Vec3 place = box->position();
    // The present ends where it stood while hidden, having started 2 above that.
    fall->Fall(place + engine::Up * BoxFallHeight, place, BoxFallSeconds, [this, onEnd] {
        blockScreen_.reset();
        onEnd();
    });
}
