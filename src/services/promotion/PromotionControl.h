// The list of our other games that this one may advertise. It is downloaded once a day and read once a session. All of
// it is outside input.
#pragma once

#include "Common.h"

#include <optional>
#include <string>
#include <vector>

namespace Zelkin {

NAMED_ENUM(PromotionReward, None, Click, Install);

struct PromotionInfo {
    /// Throws `FormatError` for a weight or a reward that is no integer.
    static PromotionInfo FromJson(const Dict& json);

    std::string appBundleId;
    std::string appId;  // in the store; without one, `appLink` is opened
    std::string appScheme;
    int weight = 1;  // at least 1
    std::string appName, appDesc, appLink;
    std::string imgThumb, imgBanner, imgPopup, vidClip;  // addresses
    PromotionReward reward = PromotionReward::None;
    std::string extra;
};

namespace PromotionControl {

using OnLoaded = Delegate<void(bool hasData)>;
using Infos = std::vector<PromotionInfo>;

// The preferences that hold the address and the file of the last good load.
inline constexpr char PROMOTION_URL[] = "_PROMOTION_URL";
inline constexpr char PROMOTION_CACHE[] = "_PROMOTION_CACHE";

/// The last fetch has brought a text.
bool& isReady();
/// And in it was at least one game other than this one.
bool& hasData();
Infos& infos();

// These may answer inside the call. An empty address is no list.
void CheckData(const std::string& url, OnLoaded callback);
void FetchData(const std::string& url, const std::string& cacheFilepath, OnLoaded callback);
void FetchData(const std::string& url, OnLoaded callback);

// All of these give none without data.

/// By weight; or evenly among those that are not installed. The only game of a list is always picked.
std::optional<PromotionInfo> Get(bool notInstalled);
std::optional<PromotionInfo> Get(const std::string& appId);
inline std::optional<PromotionInfo> Get(const char* appId) {
    return Get(std::string(appId));
}
std::optional<Infos> GetNotInstalled();
std::optional<Infos> GetAll(PromotionReward reward);
// Those that have an `extra`, whatever the flag says.
std::optional<Infos> GetAll(bool hasExtra);
std::optional<Infos> GetAll(PromotionReward reward, bool hasExtra);

bool IsInstalled(const PromotionInfo& info);
bool IsMarked(const std::string& appId);
void MarkApp(const std::string& appId);

}  // namespace PromotionControl
}  // namespace Zelkin
