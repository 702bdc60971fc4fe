/*
 * Keeps the score of a stage's mission up to date from the run's events. The handlers turn a
 * fever, a combo or a coin into a type, a method and a value, which `TrackMissionScore` offers to
 * the trackers; a tracker of another type ignores them. `Init` sets the mission, and events before
 * it find an empty list and change nothing.
 */
#include "play/score/MissionManager.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "play/score/Coins.h"

void MissionTracker::SetScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value) {
    if (type != info->type) return;
    switch (method) {
        case METHOD_MISSION_SCORE::none: break;
        case METHOD_MISSION_SCORE::incr: scoreF.Incr(value); break;
        case METHOD_MISSION_SCORE::reset: scoreF.Reset(value); break;
        // Keeps the best value: after a 5, a 3 leaves 5.
        case METHOD_MISSION_SCORE::resetGT: scoreF.Reset(std::max(score(), value)); break;
        case METHOD_MISSION_SCORE::clear: scoreF.Reset(0); break;
    }
}

std::string MissionTracker::ToString() const {
    // The limit stands on the left, so "at least 10" with a score of 12 reads "10 <= 12 = O".
    return fmt::format("[Mission] {} = {} {} {} = {}", engine::EnumName(info->type), info->limit,
                       info->isGT ? "<=" : ">=", score(), isSuccess() ? "O" : "X");
}

MissionManager::MissionManager() {
    G.ED->AddEventListener(PlimboEventType::FEVER_START, this, &MissionManager::OnEvent_ActionFever);
    G.ED->AddEventListener(PlimboEventType::COMBO, this, &MissionManager::OnEvent_ActionCombo);
    G.ED->AddEventListener(PlimboEventType::COIN, this, &MissionManager::OnEvent_GetCoin);
    G.ED->AddEventListener(PlimboEventType::BIG_COIN, this, &MissionManager::OnEvent_GetCoin);
}

void MissionManager::Init(CheckedPtr<DAdventureMission> mission) {
    // Trackers of an earlier run go first, and a null mission leaves the list empty.
    missionTrackers.clear();
    if (mission) missionTrackers.push_back(MakeChecked<MissionTracker>(mission));
}

void MissionManager::TrackMissionScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value) {
    for (const auto& tracker : missionTrackers) tracker->SetScore(type, method, value);
}

CheckedPtr<MissionTracker> MissionManager::GetMissionTracker(TYPE_ADVENTURE_MISSION type) const {
    const auto found = std::ranges::find(missionTrackers, type, [](const auto& each) { return each->info->type; });
    return found == missionTrackers.end() ? nullptr : *found;
}

CheckedPtr<MissionTracker> MissionManager::GetMissionTracker(int id) const {
    // Mission 1 is at index 0; an id of 0 or one past the size gets null instead of a read outside
    // the list.
    return id >= 1 && id <= std::ssize(missionTrackers) ? missionTrackers[id - 1] : nullptr;
}

bool MissionManager::isMissionSuccess() const {
    return std::ranges::all_of(missionTrackers, &MissionTracker::isSuccess);
}

std::string MissionManager::result() const {
    std::string text;
    for (const auto& tracker : missionTrackers) text += tracker->isSuccess() ? '1' : '0';
    return text;
}

void MissionManager::OnEvent_ActionFever(const EFeverEvent&) {
    TrackMissionScore(TYPE_ADVENTURE_MISSION::feverUse, METHOD_MISSION_SCORE::incr, 1);
}

void MissionManager::OnEvent_ActionCombo(const EActionEvent& e) {
    TrackMissionScore(TYPE_ADVENTURE_MISSION::comboMax, METHOD_MISSION_SCORE::resetGT, e.combo);
}

void MissionManager::OnEvent_GetCoin(const EHitItemEvent& e) {
    TrackMissionScore(TYPE_ADVENTURE_MISSION::coinItem, METHOD_MISSION_SCORE::incr, CoinsIn(e));
}
