/*
 * Turns a downloaded JSON text into the session's list of other games and picks from it.
 * `CheckData` or `FetchData` has to run first: the text goes through `Take`, which sets the list
 * and its two flags, and the getters give nothing until `hasData()` is true. `CheckData` also
 * remembers the address and cache file of a load that brought games, and fetches nothing more
 * while the session has data.
 */
#include "services/promotion/PromotionControl.h"

#include "core/collections/ListExtensions.h"
#include "core/numbers/MathUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Session.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/EncryptedPrefs.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/DownloadCache.h"
#include "storage/transfer/RequestUtil.h"

#include <climits>
#include <numeric>

namespace Zelkin {

PromotionInfo PromotionInfo::FromJson(const Dict& json) {
    const auto text = [&](const char* key) { return json.Has(key) ? json[key].AsText() : ""; };
    // A missing key gives 0. For the weight that is raised to 1 below, as is a negative number: -5
    // counts as 1.
    const auto number = [&](const char* key) { return json.Has(key) ? json[key].AsInt() : 0; };
    return {
        .appBundleId = text("a"),
        .appId = text("i"),
        .appScheme = text("s"),
        .weight = std::max(1, number("w")),
        .appName = text("n"),
        .appDesc = text("d"),
        .appLink = text("l"),
        .imgThumb = text("t"),
        .imgBanner = text("b"),
        .imgPopup = text("p"),
        .vidClip = text("c"),
        .reward = PromotionReward{number("r")},
        .extra = text("e"),
    };
}

namespace PromotionControl {
namespace {

struct PromotionList {
    bool isReady = false, hasData = false;
    Infos infos;
};

// One entry that throws costs the whole list, as the `try` spans the loop. An empty list is still
// a result; only a failure gives none.
std::optional<Infos> Parse(const std::string& text) try {
    const Value json = engine::ParseJson(text);
    Infos others;
    for (const Value& each : json.AsDict()["p"].AsList()) {
        PromotionInfo info = PromotionInfo::FromJson(each.AsDict());
        // This game itself is left out, so a list of nothing else ends up empty and counts as no
        // data.
        if (info.appBundleId != DeviceUtil::GetApplicationID()) others.push_back(std::move(info));
    }
    return others;
} catch (const std::exception&) {
    return std::nullopt;
}

// A text that does not parse leaves the old `infos()` in place but turns `hasData()` false, and
// the getters go by that flag. `isReady()` is true all the same, since it only tells that a text
// came.
void Take(const std::string& text) {
    const std::optional<Infos> parsed = Parse(text);
    if (parsed) infos() = *parsed;
    isReady() = !text.empty();
    hasData() = parsed && !parsed->empty();
}

void KeepOnly(const std::string& url, const std::string& cachePath) {
    const std::string previous = EncryptedPrefs::GetString(PROMOTION_CACHE);
    // An unchanged path is the file of this very load, so it must stay.
    if (!previous.empty() && previous != cachePath && DownloadCache::Exists(previous)) {
        engine::Guarded([&] { PersistentAssetProvider::impl().RemoveFile(previous); });
    }
    EncryptedPrefs::SetString(PROMOTION_URL, url);
    EncryptedPrefs::SetString(PROMOTION_CACHE, cachePath);
}

// None means that there is no data; an empty list means that nothing matched.
std::optional<Infos> Where(auto isWanted) {
    if (!hasData()) return std::nullopt;
    Infos wanted;
    std::ranges::copy_if(infos(), std::back_inserter(wanted), isWanted);
    return wanted;
}

// Needs a list that is not empty, as it divides by the size.
const PromotionInfo& PickByWeight(const Infos& all) {
    const int count = std::ssize(all);
    std::vector<int> weights;
    // With 3 games the cap is 715827882, and three of those make 2147483646, just under `INT_MAX`.
    const int heaviest = INT_MAX / count;  // the sum must fit
    for (const PromotionInfo& info : all) weights.push_back(std::min(info.weight, heaviest));
    const int index = MathUtil::RandomChoice(weights, std::reduce(weights.begin(), weights.end()));
    return all[std::clamp(index, 0, count - 1)];
}

}  // namespace

bool& isReady() {
    return engine::PerSession<PromotionList>().isReady;
}

bool& hasData() {
    return engine::PerSession<PromotionList>().hasData;
}

Infos& infos() {
    return engine::PerSession<PromotionList>().infos;
}

void CheckData(const std::string& url, OnLoaded callback) {
    if (hasData()) return callback(true);
    const std::string cachePath = RequestUtil::GetCacheFilepath(url);
    FetchData(url, cachePath, [=](bool success) {
        if (success) KeepOnly(url, cachePath);
        callback(success);
    });
}

void FetchData(const std::string& url, const std::string& cacheFilepath, OnLoaded callback) {
    const auto onText = [callback](const std::optional<std::string>& text) {
        Take(text.value_or(""));
        callback(hasData());
    };
    url.empty() ? onText(std::nullopt) : RequestUtil::Text(url, cacheFilepath, onText);
}

void FetchData(const std::string& url, OnLoaded callback) {
    FetchData(url, "", std::move(callback));
}

std::optional<PromotionInfo> Get(bool notInstalled) {
    if (!hasData() || infos().empty()) return std::nullopt;
    if (infos().size() == 1) return infos().front();
    if (!notInstalled) return PickByWeight(infos());

    // `hasData()` was checked above, so there is a list to unpack, though it is empty when every
    // game is installed.
    const Infos candidates = *GetNotInstalled();
    if (candidates.empty()) return std::nullopt;
    return ListExtension::Choice(candidates);
}

std::optional<PromotionInfo> Get(const std::string& appId) {
    const auto found = std::ranges::find(infos(), appId, &PromotionInfo::appId);
    if (!hasData() || found == infos().end()) return std::nullopt;
    return *found;
}

std::optional<Infos> GetNotInstalled() {
    return Where(std::not_fn(IsInstalled));
}

std::optional<Infos> GetAll(PromotionReward reward) {
    return Where([reward](const PromotionInfo& info) { return info.reward == reward; });
}

std::optional<Infos> GetAll(bool) {
    return Where([](const PromotionInfo& info) { return !info.extra.empty(); });
}

std::optional<Infos> GetAll(PromotionReward reward, bool) {
    return Where([reward](const PromotionInfo& info) { return info.reward == reward && !info.extra.empty(); });
}

bool IsInstalled(const PromotionInfo& info) {
    return DeviceUtil::IsInstalled(info.appId);
}

bool IsMarked(const std::string& appId) {
    return EncryptedPrefs::GetInt("_XP_" + appId) == 1;
}

void MarkApp(const std::string& appId) {
    EncryptedPrefs::SetInt("_XP_" + appId, 1);
}

}  // namespace PromotionControl
}  // namespace Zelkin
