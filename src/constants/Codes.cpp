#include "constants/Constants.h"
#include "engine/assets/Package.h"
#include "engine/base/Text.h"

#include <bitset>

namespace {

using enum TYPE_GHOST_ACTION;

constexpr std::pair<TYPE_GHOST_ACTION, const char*> GhostCodes[] = {
    {gameInit, "0"},
    {gameStart, "1"},
    {gameEnd, "2"},
    {actJump1, "a"},
    {actJumpX, "b"},
    {actJumpC, "c"},
    {actJumpP, "i"},
    {actTurn, "e"},
    {actPause, "d"},
    {actTeleport, "f"},
    {actRevive, "g"},
    {actAlign, "h"},
    {paramSpeedEnergy, "z"},
    {timeParamFever, "B"},
    {timeParamGiant, "C"},
    {timeParamSpeedMax, "D"},
    {timeParamAcc, "E"},
    {timeParamGravity, "F"},
    {timeParamJump, "G"},
    {hitObsDeath, "V"},
    {hitObsEnvOnceEnter, "W"},
    {hitObsEnvOnceExit, "X"},
    {hitObsEnvStayEnter, "Y"},
    {hitObsEnvStayExit, "Z"},
};

constexpr std::pair<const char*, const char*> ObjectCodes[] = {
    {"STAGE", "0"},
    {"BG", "1"},
    {"MAP_LOC", "2"},
    {"CONTAINER", "3"},
    {"MAP", "a"},
    {"ROAD", "b"},
    {"SLOPE", "c"},
    {"MOVING", "d"},
    {"DECO", "e"},
    {"COIN", "f"},
    {"SCORE", "g"},
    {"BATTERY", "h"},
    {"BOSS", "i"},
    {"OBSTACLE", "j"},
    {"OBSTACLE_SIGN", "l"},
    {"SIGN", "m"},
    {"DYNAMIC_SHADOW", "n"},
    {"COLLIDER", "o"},
    {"FIELD_ITEM", "p"},
    {"GIMMICK", "q"},
    {"MOVING_HOLDER", "z"},
};

Constants::TextMap ReadTemplateKeys() {
    const std::optional<std::string> file = engine::Package::Read("maps/TemplateKeys.txt");
    if (!file) throw engine::ContentError("maps/TemplateKeys.txt: missing from the packaged folder");

    Constants::TextMap names;
    int number = 0;
    for (const std::string& line : engine::Split(*file, "\n")) {
        ++number;
        if (line.starts_with('#') || engine::Trim(line).empty()) continue;
        const std::vector<std::string> row = engine::Split(engine::Trim(line), " ");
        if (row.size() != 2 || !names.emplace(row[0], row[1]).second) {
            throw engine::ContentError(fmt::format("maps/TemplateKeys.txt:{}: expected a new key and a name", number));
        }
    }
    return names;
}

}  // namespace

namespace Constants {

const std::map<std::string, TYPE_GHOST_ACTION, std::less<>>& GHOST_KEY_TO_ACTION() {
    static const auto actions = [] {
        std::map<std::string, TYPE_GHOST_ACTION, std::less<>> rows;
        for (auto [action, code] : GhostCodes) rows[code] = action;
        return rows;
    }();
    return actions;
}

const std::map<int, std::string>& GHOST_ACTION_TO_KEY() {
    static const auto codes = [] {
        std::map<int, std::string> rows;
        for (auto [action, code] : GhostCodes) rows[static_cast<int>(action)] = code;
        return rows;
    }();
    return codes;
}

const TextMap& STAGE_OBJ() {
    static const TextMap codes(std::begin(ObjectCodes), std::end(ObjectCodes));
    return codes;
}

const TextMap& BLOCK_KEY_TO_FACE() {
    static const auto faces = [] {
        constexpr std::string_view digits = "0123456789abcdefghijklmnopqrstuv";
        TextMap rows;
        for (size_t value = 0; value < digits.size(); ++value) {
            rows.emplace(digits.substr(value, 1), std::bitset<5>(value).to_string());
        }
        return rows;
    }();
    return faces;
}

const TextMap& TEMPLATE_KEY_TO_NAME() {
    static const TextMap names = ReadTemplateKeys();
    return names;
}

}  // namespace Constants
