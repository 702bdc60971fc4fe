#include "constants/Constants.h"

#include "core/BuildSettings.h"
#include "storage/PersistentAssetProvider.h"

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

TextMap ANALYTIC_OPTIONS() {
    return {{"API_KEY", BuildSettings::Get().analyticsKey}};
}

TextMap AD_OPTIONS() {
    const BuildSettings& build = BuildSettings::Get();
    return {
        {"APP_ID", build.adAppId}, {"BANNER", build.adBanner},        {"INTERSTITIAL", build.adInterstitial},
        {"VIDEO", build.adVideo},  {"TEST_VIDEO", build.adTestVideo},
    };
}

const std::string& ENC_SALT() {
    return BuildSettings::Get().encSalt;
}

void Init() {
    for (const char* folder : {RES_PATH, NOTICE_PATH, MAP_PATH, STAGE_PATH}) {
        Zelkin::PersistentAssetProvider::impl().CreateDirectory(folder);
    }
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
