// The game's fixed vocabulary: folders, headings, codes and look-up tables that many parts share.
// What has to be worked out or read first is a function, and is made at its first use.
#pragma once

#include "Common.h"
#include "constants/GhostAction.h"
#include "constants/NamePattern.h"
#include "constants/PopupType.h"
#include "engine/object/Layers.h"

#include <array>
#include <map>
#include <optional>
#include <string>

namespace Constants {

using TextMap = std::map<std::string, std::string, std::less<>>;

// From the build settings.
TextMap ANALYTIC_OPTIONS();
TextMap AD_OPTIONS();
const std::string& ENC_SALT();

// Where newer data lies. The service status fills these in, all but `APP_URL`.
inline std::string APP_URL;
inline int DB_VERSION = 0;
inline std::string DB_URL;
inline int L10N_VERSION = 0;
inline std::string L10N_URL;
inline std::string L10N_ZIP_URL;

// Folders, both in the package and in the writable folder.
inline constexpr char RES_PATH[] = "res";
inline constexpr char NOTICE_PATH[] = "notice";
inline constexpr char STAGE_PATH[] = "stage";
inline constexpr char MAP_PATH[] = "map";
/// Makes those of the four that the writable folder lacks.
void Init();

// Seconds.
inline constexpr float TIME_LIMIT_SCENE_TO_TITLE = 600;
inline constexpr float TIME_LIMIT_GAME_TO_TITLE = 300;
inline constexpr int TIME_LIMIT_UPDATE_USER_INFO = 600;

engine::LayerMask LAYER_FLOOR();
engine::LayerMask LAYER_SIGN();

// The four headings, by yaw / 90°. A car faces its local −Z, so heading 0 drives towards −Z.
inline constexpr std::array<Vec3, 4> DIRECTIONS{{{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}}};
inline constexpr std::array<Quat, 4> ROTATIONS{
    {{1, 0, 0, 0}, {0.70710678f, 0, 0.70710678f, 0}, {0, 0, 1, 0}, {-0.70710678f, 0, 0.70710678f, 0}}};

inline constexpr Vec3 VEC_UP_0d1{0, 0.1f, 0};
inline constexpr Vec3 VEC_UP_0d2{0, 0.2f, 0};
inline constexpr Vec3 VEC_UP_0d5{0, 0.5f, 0};
inline constexpr Vec3 VEC_UP_1d0{0, 1.0f, 0};
inline constexpr Vec3 VEC_UP_0d05{0, 0.05f, 0};
inline constexpr Vec3 VEC_UP_1d6{0, 1.6f, 0};

inline constexpr char SHADER_GRAY_ALPHA[] = "ZELKIN/MobileGrayAlpha";
inline constexpr char SHADER_GRAY_SCALE_VERT[] = "ZELKIN/MobileGrayscaleVert";
inline constexpr char SHADER_UI_OBJECT_DEFAULT[] = "Lit";
inline constexpr char SHADER_WHITE[] = "ZELKIN/MobileWhite";
inline constexpr char SHADER_UNLIT_ALPHA[] = "ZELKIN/Unlit Alpha";

// Ready-made texts of the usual combo counts ("57") and scores ("+1100"). For other numbers readers write their own.
const std::map<int, std::string>& INT_STRING();
const std::map<int, std::string>& SCORE_PLUS_STRING();

/// The template of each kind of panel. Two kinds have a row without a path, three have no row.
const std::map<TYPE_POPUP, std::optional<std::string>>& PANELS();
const TextMap& LOBBY_POPUP_DATA_KEY();

/// The remote operations that are sent once, without asking the player whether to try again.
inline constexpr std::array<std::string_view, 5> SYS_API_KEYS{"DEBUG_LOG", "REDIS_LOG", "DEBUG_STAGE_OPEN", "PING",
                                                              "EXIT"};
/// From a remote operation to its endpoint file.
const TextMap& API();

// The codes of ghost texts and map texts. Such texts may be downloaded: expect keys that have no row.
const std::map<std::string, TYPE_GHOST_ACTION, std::less<>>& GHOST_KEY_TO_ACTION();
const std::map<int, std::string>& GHOST_ACTION_TO_KEY();
/// From a kind of map object ("ROAD") to the code that its records begin with.
const TextMap& STAGE_OBJ();
/// From a face key to five digits, of which the first four keep ("1") or drop a block's parts F, R, B and L.
const TextMap& BLOCK_KEY_TO_FACE();
/// Read from content/maps/TemplateKeys.txt.
const TextMap& TEMPLATE_KEY_TO_NAME();

// Group 1 is the number of the area, chapter or model; for the lobby, the mode.
inline constexpr NamePattern REGEX_LOBBY_KIT{R"(^PL_(Adventure|Crazy)_.+(\d+)$)"};
inline constexpr NamePattern REGEX_AREA_KIT{R"(^P_a(0[1-9]|[1-9]\d)_)"};
inline constexpr NamePattern REGEX_WORLD_KIT{R"(^P_(?:Audio|Road)_.+_C(0[1-9]|[1-9]\d)$)"};
inline constexpr NamePattern REGEX_GAME_KIT{R"(^(?:PO_BG|PO_T\d|PO_Boss|PO_Audio)_.+_C(0[1-9]|[1-9]\d)$)"};
inline constexpr NamePattern REGEX_CAR_KIT{R"(^PU_(?:GA|GG|UL|UP)_Car(\d+)$)"};
inline constexpr NamePattern REGEX_PET_KIT{R"(^PU_(?:GA|GG|UL|UP)_Pet(\d+)$)"};
inline constexpr NamePattern REGEX_GROUND_TEMPLATE{R"(^P_(?:Block[ABCDEF]|Road)_)"};

}  // namespace Constants
