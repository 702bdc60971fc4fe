// The build's configuration: keys, ids and hosts. The values stand in content/settings/BuildSettings.yaml and
// nowhere in code, so a release replaces that one file.
#pragma once

#include <string>

struct BuildSettings {
    /// Read once a session. Throws when a key has the wrong length, rather than write files that nobody can read.
    static const BuildSettings& Get();

    static void Describe(auto& d) {
        d.Field("dataKey", &BuildSettings::dataKey);
        d.Field("dataIV", &BuildSettings::dataIV);
        d.Field("encSalt", &BuildSettings::encSalt);
        d.Field("preferenceKey", &BuildSettings::preferenceKey);
        d.Field("apiHost", &BuildSettings::apiHost);
        d.Field("raceHost", &BuildSettings::raceHost);
        d.Field("promotionHost", &BuildSettings::promotionHost);
        d.Field("promotionTestHost", &BuildSettings::promotionTestHost);
        d.Field("reportHost", &BuildSettings::reportHost);
        d.Field("attributionKey", &BuildSettings::attributionKey);
        d.Field("analyticsKey", &BuildSettings::analyticsKey);
        d.Field("adAppId", &BuildSettings::adAppId);
        d.Field("adBanner", &BuildSettings::adBanner);
        d.Field("adInterstitial", &BuildSettings::adInterstitial);
        d.Field("adVideo", &BuildSettings::adVideo);
        d.Field("adTestVideo", &BuildSettings::adTestVideo);
        d.Field("starLeaderboard", &BuildSettings::starLeaderboard);
    }

    std::string dataKey;        // 32 characters: the cipher of saved games
    std::string dataIV;         // 16: its fixed initialisation vector
    std::string encSalt;        // 16: the cipher of request texts, `Constants::ENC_SALT`
    std::string preferenceKey;  // 27: goes into the digest of every preference

    // Scheme and host, without a closing "/".
    std::string apiHost;  // the web service and the content to download
    std::string raceHost, promotionHost, promotionTestHost;
    std::string reportHost;  // takes the developers' debug reports

    // Issued by the attribution service, the analytics service and the ad network.
    std::string attributionKey, analyticsKey;
    std::string adAppId, adBanner, adInterstitial, adVideo, adTestVideo;
    std::string starLeaderboard;  // by the game services
};
