/*
 * Parses ghost records, texts of fields split by "|", into typed values. The first field names the
 * kind of action, the last is the time, and the kind decides how those between are read.
 * RecordFields does the checking: a bad field yields a zero and marks the record as unsound, so
 * the reading code runs straight through and Read asks once, at the end. ReadAll then accepts a
 * list whole or not at all.
 */
#include "play/ghosts/GhostHistory.h"

#include "constants/Constants.h"
#include "core/text/stringExtensions.h"
#include "engine/base/Errors.h"
#include "engine/base/Text.h"

namespace {

/// A record's fields by their place. What is missing, no number or out of range spoils the whole, and reads as 0.
class RecordFields {
public:
    RecordFields(std::string_view text, std::string_view separator) : fields_(engine::Split(text, separator)) {}

    size_t size() const { return fields_.size(); }
    bool isSound() const { return isSound_; }

    const std::string& Text(size_t index) {
        static const std::string none;
        return index < size() ? fields_[index] : Spoil(none);
    }
    float Number(size_t index) {
        const std::optional<float> number = engine::ParseFloat(Text(index));
        return number && IsSane(*number) ? *number : Spoil(0.f);
    }
    /// A car that cannot drive forwards is none.
    float TopSpeed(size_t index) {
        const float speed = Number(index);
        return speed > 0 ? speed : Spoil(0.f);
    }
    int Whole(size_t index, int least, int most) {
        const std::optional<int> number = engine::ParseInt(Text(index));
        return number && *number >= least && *number <= most ? *number : Spoil(0);
    }
    // Any text but "1" is false and does no harm; only a missing field spoils the record.
    bool Flag(size_t index) { return Text(index) == "1"; }
    Vec3 Vector(size_t index) {
        // Text that is no vector throws, and is turned into a spoiled record here, so that damaged
        // input never leaves the reader as an exception.
        try {
            const Vec3 vector = stringExtensions::ToVector3(Text(index));
            return IsSane(vector.x) && IsSane(vector.y) && IsSane(vector.z) ? vector : Spoil(Vec3(0));
        } catch (const engine::FormatError&) {
            return Spoil(Vec3(0));
        }
    }
    std::vector<float> Numbers(size_t index) {
        RecordFields list(Text(index), ",");
        std::vector<float> numbers;
        for (size_t i = 0; i < list.size(); ++i) numbers.push_back(list.Number(i));
        // The inner list keeps its own mark, which must be carried over to the record: one bad
        // number among ten spoils it all.
        return list.isSound() ? numbers : Spoil(numbers);
    }

    GhostHistory::MoveParam Move(size_t index) {
        constexpr int LastGear = 4;
        RecordFields sync(Text(index), ",");
        // Any other count of parts gives zeros without spoiling the record, so "12.5" yields an
        // empty MoveParam, not a failure.
        if (sync.size() != 7) return {};  // a turn after the first has its time here
        const GhostHistory::MoveParam move{.speed = sync.Number(0),
                                           .speedFinal = sync.Number(1),
                                           .lockSpeed = sync.Number(2),
                                           .comboSpeed = sync.Number(3),
                                           .gearIdx = sync.Whole(4, 0, LastGear),
                                           .gearAcc = sync.Number(5),
                                           .acc = sync.Number(6)};
        return sync.isSound() ? move : Spoil(move);
    }
    GhostHistory::JumpParamP Jump(size_t index) {
        RecordFields sync(Text(index), ",");
        // Fewer than three parts spoil the record; further ones are ignored.
        const GhostHistory::JumpParamP jump{sync.Number(0), sync.Number(1), sync.Number(2)};
        return sync.isSound() ? jump : Spoil(jump);
    }

private:
    /// Also false for what is no number. No track is as long, no race lasts as many seconds, no car is as fast.
    static bool IsSane(float number) { return std::abs(number) < 10'000; }

    template <class T>
    const T& Spoil(const T& value) {
        // Nothing sets this back to true, so one bad field is remembered however many good ones
        // follow.
        isSound_ = false;
        return value;
    }

    std::vector<std::string> fields_;
    bool isSound_ = true;
};

constexpr int MostPoints = 10'000;

// Field 0 is the key. For most kinds field 1 is the place, already read, so their own values begin
// at 2; the start record has no place and begins at 1.
void ReadParams(GhostHistory& to, RecordFields& from) {
    using enum TYPE_GHOST_ACTION;
    switch (to.actionType) {
        case gameStart:
            to.startParam = {.gravity = from.Number(1),
                             .groundFriction = from.Number(2),
                             .energyMax = from.Whole(3, 0, MostPoints),
                             .speedMax = from.TopSpeed(4),
                             .acc = from.Number(5),
                             .gearAccList = from.Numbers(6),
                             .feverSpeedMax = from.TopSpeed(7),
                             .feverAcc = from.Number(8),
                             .actionPenaltySpeed = from.Numbers(9),
                             .gravityBase = from.Number(10),
                             .jumpCountMax = from.Whole(11, 0, MostPoints),
                             .slopeDecList = from.Numbers(12)};
            break;
        case actJumpC: to.jumpParamC = {from.Number(2), from.Number(3)}; break;
        case actJumpP:
            to.moveParam = from.Move(2);
            to.jumpParamP = from.Jump(3);
            break;
        case actTurn:
            to.turnParam = {.speed = from.Number(2),
                            .dirIdx = from.Whole(3, 0, 3),
                            .amount = std::abs(from.Whole(4, -2, 2)),
                            .comboCount = from.Whole(5, -1, MostPoints)};
            // The first turn carries its motion at 6 and its jump at 7, with the time at 8, so it
            // has 9 fields. A later turn with 7 fields has its time at 6, which Move reads as
            // zeros, and gets no jump.
            if (from.size() >= 7) to.moveParam = from.Move(6);
            if (from.size() >= 8) to.jumpParamP = from.Jump(7);
            break;
        case actPause:
            to.pauseParam = {from.Flag(2)};
            // Only the record that ends a pause is read for the motion to go on with.
            if (!to.pauseParam->pause) to.moveParam = from.Move(4);
            break;
        case actTeleport:
            to.moveParam = from.Move(5);
            to.teleportParam = {from.Vector(2), from.Vector(3), from.Vector(4)};
            break;
        case actRevive:
            to.reviveParam = {.pos = from.Vector(2),
                              .rot = engine::FromEuler(from.Vector(3)),
                              .spd = from.Number(4),
                              .pathIdx = from.Whole(5, 0, MostPoints)};
            break;
        case actAlign:
            to.alignParam = {
                .car = from.Vector(1), .sign = from.Vector(2), .to = from.Whole(3, -1, 1), .signHalf = from.Number(4)};
            break;
        case paramSpeedEnergy: to.speedEnergyParam = {from.Number(2)}; break;
        case timeParamFever: to.timeFeverParam = {from.Flag(2)}; break;
        case timeParamGiant: to.timeGiantParam = {from.Flag(2)}; break;
        case timeParamSpeedMax: to.timeSpeedMax = {from.Number(3)}; break;
        case timeParamAcc: to.timeAccParam = {from.Number(3)}; break;
        case timeParamGravity: to.timeGravityParam = {from.Number(3)}; break;
        case timeParamJump: to.timeJumpParam = {from.Whole(3, 0, MostPoints)}; break;
        case hitObsEnvOnceEnter: to.hitObsEnvOnceEnter = {from.Number(2)}; break;
        case hitObsEnvStayEnter: to.hitObsEnvStayEnter = {from.Vector(2), from.Vector(3)}; break;
        // The remaining kinds need no more than their place and time.
        default: break;
    }
}

}  // namespace

std::optional<GhostHistory> GhostHistory::Read(std::string_view record) {
    RecordFields fields(record, "|");
    const auto key = Constants::GHOST_KEY_TO_ACTION().find(fields.Text(0));
    // An unknown key ends the reading at once, as nothing tells what its fields would mean.
    if (key == Constants::GHOST_KEY_TO_ACTION().end()) return std::nullopt;

    // The time is found from the end, because the number of fields differs between kinds and even
    // between turns.
    GhostHistory history{.actionType = key->second, .actionTime = fields.Number(fields.size() - 1)};
    const bool hasPlace = key->second != TYPE_GHOST_ACTION::gameInit && key->second != TYPE_GHOST_ACTION::gameStart;
    if (hasPlace) history.actionPos = fields.Vector(1);
    ReadParams(history, fields);
    // This has to follow the last read: until then, a zero may be either a real value or the mark
    // of a bad field.
    if (!fields.isSound()) return std::nullopt;
    return history;
}

std::optional<std::vector<GhostHistory>> GhostHistory::ReadAll(const std::vector<std::string>& records) {
    std::vector<GhostHistory> all;
    for (const std::string& record : records) {
        const std::optional<GhostHistory> history = Read(record);
        // Skipping a damaged record instead would leave the ghost with a gap, such as a missing
        // turn, and every later place would be wrong for it.
        if (!history) return std::nullopt;
        all.push_back(*history);
    }
    // Only a gameStart record fills startParam, so a list has to begin with one. An empty list
    // passes, and comes back as an empty vector, not as a failure.
    if (!all.empty() && !all.front().startParam) return std::nullopt;
    return all;
}
