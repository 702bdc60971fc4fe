#include "lobby/crazymap/map/CrazyMapBlockMover.h"

#include <algorithm>
#include <memory>

namespace {

constexpr float StandingReach = 1;  // from a block's origin to what stands on it

Ref<Object> FindMapBlock(Vec3 targetPos, const std::vector<Ref<Object>>& mapBlockList) {
    const auto found = std::ranges::find_if(mapBlockList, [targetPos](const Ref<Object>& block) {
        return glm::distance(block->position(), targetPos) < StandingReach;
    });
    if (found != mapBlockList.end()) return *found;
    Log::Error("There is no map block about targetPos");
    return {};
}

/// Runs `onEnd` at the last of so many calls.
Action CountDown(size_t calls, Action onEnd) {
    return [left = std::make_shared<size_t>(calls), onEnd] {
        if (--*left == 0) onEnd();
    };
}

}  // namespace

// The stages come up in a muddle, and the chest before the last of them.
const CrazyMapBlockMover::MoveInfo CrazyMapBlockMover::Rise[] = {
    {0, 0.2f, 0.1f}, {2, 0.3f, 0}, {1, 0.35f, 0.1f}, {4, 0.5f, 0.1f}, {3, 0.35f, 0.1f},
};

void CrazyMapBlockMover::Init(const std::vector<Ref<Object>>& holderList, Ref<Object> rewardObj,
                              const std::vector<Ref<Object>>& mapBlockList, float bottomY) {
    Clear();
    std::vector<Ref<Object>> standing = holderList;
    if (rewardObj) standing.push_back(rewardObj);
    if (standing.size() != crazyMapBlock.size()) Log::Error("_targetBlockList.Count != crazyMapBlock.Count");

    for (size_t i = 0; i < std::min(standing.size(), crazyMapBlock.size()); ++i) {
        const Ref<Object> block = FindMapBlock(standing[i]->position(), mapBlockList);
        if (!block) continue;
        standing[i]->SetParent(block);
        crazyMapBlock[i]->Init(block, bottomY);
    }
}

void CrazyMapBlockMover::Clear() {
    for (const Ref<CrazyMapBlock>& block : crazyMapBlock) block->Clear();
}

void CrazyMapBlockMover::MoveDownAll(Action onEnd) {
    StartRoutine(SinkInTurn(CountDown(crazyMapBlock.size(), std::move(onEnd))));
}

void CrazyMapBlockMover::MoveUpAll(Action onEnd) {
    StartRoutine(RiseInTurn(CountDown(std::size(Rise), std::move(onEnd))));
}

void CrazyMapBlockMover::MoveDownAllDirectly() {
    for (const Ref<CrazyMapBlock>& block : crazyMapBlock) block->MoveDownDirectly();
}

Routine CrazyMapBlockMover::SinkInTurn(Action onArrive) {
    for (const Ref<CrazyMapBlock>& block : crazyMapBlock) {
        block->MoveDown(onArrive);
        co_await engine::NextFrame();
    }
}

Routine CrazyMapBlockMover::RiseInTurn(Action onArrive) {
    for (const MoveInfo& each : Rise) {
        crazyMapBlock.at(each.block)->MoveUp(each.duration, onArrive);
        co_await engine::Seconds(each.delay);
    }
}
