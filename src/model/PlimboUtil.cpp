#include "model/PlimboUtil.h"

#include "core/text/Localization2.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUnit.h"

namespace PlimboUtil {

std::string GetPlimboName(int pid) {
    return DCar(pid, true).name;
}

std::string GetPetName(int pid) {
    return DPet(pid, true).name;
}

int GetFirstStageID(int chapterID) {
    return GetFinalStageID(chapterID - 1) + 1;
}

int GetFinalStageID(int chapterID) {
    return chapterID * DAdventureLobby::STAGE_PER_CHAPTER;
}

int GetChapterID(int stageID) {
    int perChapter = DAdventureLobby::STAGE_PER_CHAPTER;
    return stageID / perChapter + (stageID % perChapter != 0);
}

std::string GetRewardIconSpriteName(TYPE_REWARD type) {
    switch (type) {
        case TYPE_REWARD::coin: return "Icon_Coin";
        case TYPE_REWARD::cube: return "Icon_Gem";
        case TYPE_REWARD::bube: return "Icon_BlackGem";
        case TYPE_REWARD::key1: return "Icon_KeyAdventure";
        case TYPE_REWARD::key2: return "Icon_KeyCrazy";
        case TYPE_REWARD::key3: return "Icon_KeyRace";
        case TYPE_REWARD::booster1: return "Icon_Booster01";
        case TYPE_REWARD::booster2: return "Icon_Booster02";
        case TYPE_REWARD::booster3: return "Icon_Booster03";
        case TYPE_REWARD::revive: return "Icon_Revive";
        default: return "";
    }
}

std::string GetPlaceName(int place) {
    constexpr const char* keys[] = {"@AD_0322", "@AD_0323", "@AD_0324", "@AD_0325", "@AD_0326"};
    return place >= 1 && place <= std::ssize(keys) ? Localization2::Get(keys[place - 1]) : "";
}

}  // namespace PlimboUtil
