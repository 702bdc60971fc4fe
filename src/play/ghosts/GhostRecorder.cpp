/*
 * Collects timed records in memory while the state is `record`, and joins them into one text on
 * request. All three `AddAction` forms fill in a `RecordInfo` and pass it to `Add`, which alone
 * checks the state and stamps the time. Lap time goes into the text, while engine time is kept
 * apart for `GetElapsedTime`.
 */
#include "play/ghosts/GhostRecorder.h"

#include "constants/Constants.h"
#include "core/space/Vector3Extensions.h"
#include "core/text/Format.h"
#include "engine/time/Time.h"
#include "play/Game.h"
#include "play/stage/LapManager.h"

// The time is the last field in all three forms. Data may bring bars of its own: key 0, data
// "3|5|abc" and time 0 give "0|3|5|abc|0@".
std::string GhostRecorder::RecordInfo::Get() const {
    constexpr int Decimals = 5;
    const std::string& key = Constants::GHOST_ACTION_TO_KEY().at(static_cast<int>(actionType));
    if (type == Type::Data) return Format("{0}|{1}|{2}@", key, data, time);
    const std::string place = Vector3Extensions::ToStringCode(pos, Decimals);
    if (type == Type::Pos) return Format("{0}|{1}|{2}@", key, place, time);
    return Format("{0}|{1}|{2}|{3}@", key, place, extra, time);
}

// The lap manager is held by reference and must outlive the recorder.
GhostRecorder::GhostRecorder(const LapManager& mgrLap) : isAvailable(Game.gameRule->useGhostRecorder), mgrLap(mgrLap) {}

void GhostRecorder::Start() {
    // Without `isAvailable` the state never becomes `record`, so every later action is dropped.
    // Starting again after a pause keeps the earlier records.
    if (isAvailable) recState = STATE_RECORD::record;
}

void GhostRecorder::Pause() {
    if (recState == STATE_RECORD::record) recState = STATE_RECORD::pause;
}

void GhostRecorder::Stop() {
    if (recState == STATE_RECORD::record) recState = STATE_RECORD::stop;
}

void GhostRecorder::AddAction(TYPE_GHOST_ACTION actionType, std::string data) {
    Add({.type = RecordInfo::Type::Data, .actionType = actionType, .data = std::move(data)});
}

void GhostRecorder::AddAction(TYPE_GHOST_ACTION actionType, Vec3 pos) {
    Add({.type = RecordInfo::Type::Pos, .actionType = actionType, .pos = pos});
}

void GhostRecorder::AddAction(TYPE_GHOST_ACTION actionType, Vec3 pos, std::string extra) {
    Add({.type = RecordInfo::Type::Extra, .actionType = actionType, .pos = pos, .extra = std::move(extra)});
}

// The times survive `ClearData`, which empties the records only. A last record at 12.5 and a clock
// at 14 give 1.5.
float GhostRecorder::GetElapsedTime(TYPE_GHOST_ACTION actionType) const {
    const auto last = timeCache.find(actionType);
    return last == timeCache.end() ? 0 : static_cast<float>(engine::Time::Now() - last->second);
}

std::string GhostRecorder::GetGhostData() const {
    std::string text;
    for (const RecordInfo& record : recordInfos) text += record.Get();
    return text;
}

void GhostRecorder::Add(RecordInfo record) {
    // Comes before the time cache is touched, so a dropped action does not count as the last one.
    if (recState != STATE_RECORD::record) return;
    timeCache[record.actionType] = engine::Time::Now();
    record.time = mgrLap.time();
    recordInfos.push_back(std::move(record));
}
