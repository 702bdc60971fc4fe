// The build's configuration: keys, versions and addresses. The values stand in content/settings/BuildSettings.yaml and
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
        d.Field("ldbVersion", &BuildSettings::ldbVersion);
        d.Field("l10nVersion", &BuildSettings::l10nVersion);
        d.Field("analyticsKey", &BuildSettings::analyticsKey);
        d.Field("adAppId", &BuildSettings::adAppId);
        d.Field("adBanner", &BuildSettings::adBanner);
        d.Field("adInterstitial", &BuildSettings::adInterstitial);
        d.Field("adVideo", &BuildSettings::adVideo);
        d.Field("adTestVideo", &BuildSettings::adTestVideo);
        d.Field("copiesFollowPackage", &BuildSettings::copiesFollowPackage);
    }

    std::string dataKey;        // 32 characters: the cipher of saved games
    std::string dataIV;         // 16: its fixed initialisation vector
    std::string encSalt;        // 16: the cipher of request texts, `Constants::ENC_SALT`
    std::string preferenceKey;  // 27: goes into the digest of every preference
    int ldbVersion = 0;         // of the packaged game database
    int l10nVersion = 0;        // of the packaged texts

    // Issued by the analytics service and the ad network.
    std::string analyticsKey;
    std::string adAppId, adBanner, adInterstitial, adVideo, adTestVideo;

    bool copiesFollowPackage = false;  // for development: see `WorkingCopies`
};
