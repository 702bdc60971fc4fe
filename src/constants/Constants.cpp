#include "constants/Constants.h"

namespace Constants {
namespace {

struct Run {
    int first, last, step;
};

std::map<int, std::string> NumberTexts(const std::string& prefix, std::initializer_list<Run> runs) {
    std::map<int, std::string> texts;
    for (auto [first, last, step] : runs) {
        for (int number = first; number <= last; number += step) texts[number] = prefix + std::to_string(number);
    }
    return texts;
}

}  // namespace

void Reset() {
    APP_URL = DB_URL = L10N_URL = L10N_ZIP_URL = "";
    DB_VERSION = L10N_VERSION = 0;
}

engine::LayerMask LAYER_FLOOR() {
    return engine::Layers::Mask("RoadAndCollider");
}

engine::LayerMask LAYER_SIGN() {
    return engine::Layers::Mask("CarSign");
}

const std::map<int, std::string>& INT_STRING() {
    static const auto texts = NumberTexts("", {{0, 100, 1}, {200, 2000, 100}});
    return texts;
}

const std::map<int, std::string>& SCORE_PLUS_STRING() {
    static const auto texts = NumberTexts("+", {{100, 2000, 100}, {2500, 50000, 500}});
    return texts;
}

const TextMap& LOBBY_POPUP_DATA_KEY() {
    static const TextMap keys{{"STAGE_CLEAR_REWARD", "0"}};
    return keys;
}

}  // namespace Constants
