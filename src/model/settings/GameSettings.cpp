#include "model/settings/GameSettings.h"

#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "engine/base/Text.h"
#include "model/G.h"
#include "model/RaceData.h"
#include "storage/transfer/RequestUtil.h"

namespace {

// Caches on the way then keep an answer for a day at most.
std::string OfToday(const std::string& url) {
    return url + "?c=" + TimeUtil::GetYYYYMMDD();
}

}  // namespace

std::string GameSettings::crossPromotionDataUrl() const {
    const std::string& uri = useCrossPromotionTest ? crossPromotionDataTestUri : crossPromotionDataUri;
    return useCrossPromotion && !uri.empty() ? OfToday(Format(uri, G.marketId)) : "";
}

std::string GameSettings::OnRaceHost(const std::string& path) {
    const std::string& host = BuildSettings::Get().raceHost;
    return host.empty() ? "" : host + path;
}

void GameSettings::FetchRaceDataFilename(OnFetched callback) const {
    const std::string url = OfToday(raceHost + "/" + raceVersionFilename);
    Zelkin::RequestUtil::TextWithoutCache(url, [callback](const std::optional<std::string>& answer) {
        const std::string name(engine::Trim(answer.value_or("")));
        const bool ok = RaceData::IsPlainName(name);
        if (!ok && !name.empty()) Log::Error("the announced race data is refused: its name is not a plain file name");
        callback(ok, ok ? name : "");
    });
}

void GameSettings::FetchRaceData(OnFetched callback) const {
    const std::string url = raceHost + "/" + RaceData::remoteName() + ".zip";
    Zelkin::RequestUtil::Byte(url, [callback](const std::optional<std::string>& archive) {
        const std::string database = archive && !archive->empty() ? RaceData::Unpack(*archive) : "";
        callback(!database.empty(), database);
    });
}
