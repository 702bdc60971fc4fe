// From the game's names and numbers to the names of templates and pictures. What has no rule gives the empty text,
// which stands for "no template". (scenes/assets/TemplateSpawning.h adds the operations that make copies.)
#pragma once

#include "model/enums/Kits.h"
#include "model/enums/Play.h"

#include <string>

namespace TemplateUtil {

// By model number. `AssetBundleSettings::GetUnitBundleName` gives their folders.
std::string GetCarModel(int id, TYPE_CP_MODEL type);
std::string GetPetModel(int id, TYPE_CP_MODEL type);

// Pictures and icons
std::string GetCarImg(int id);
std::string GetPetImg(int id);
std::string GetCollectionCarImg(int group);
std::string GetCollectionPetImg(int group);
std::string GetCarDefaultProfileImg(int id);
std::string GetAdventureWorldImg(int id);
std::string GetCrazyWorldImg(int id);
std::string GetAdventureWorldIcon(int id);
std::string GetCrazyWorldIcon(int id);
std::string GetScoreLevelIcon(int level);
std::string GetMissionIcon(int icon);

// What a run is made of
std::string GetStartCounter(bool isStart);
std::string GetDoor(int type);
std::string GetBullet(int id);
std::string GetMissile(int id);
std::string GetScoreItem(int idx);
std::string GetItemShadow(int idx);
/// There is only one.
std::string GetItemShadowBig(int idx);
std::string GetTutorialArrow(TYPE_TUTORIAL_ARROW type);
std::string GetCarVfx(TYPE_CAR_VFX type);
std::string GetWeatherEffect(TYPE_WEATHER type);
/// The big score item is one of two, drawn at every call.
std::string GetFieldItem(TYPE_ITEM type);

/// The variant for the player's graphics quality: "_Q2_" at the lowest, else "_Q1_".
std::string SetQuality(const std::string& name);
std::string GetGameBg(const std::string& name);
bool IsGroundTemplate(const std::string& name);
/// The path of a name from a map text. A chapter's own template stays bare: its folder is
/// `AssetBundleSettings::GetBundleName`.
std::string GetStageTemplatePath(const std::string& name);

}  // namespace TemplateUtil
