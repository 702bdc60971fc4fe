// The small records of the build settings: panels, servers, movies and links.
#pragma once

#include "constants/PopupType.h"
#include "core/text/Localization2.h"

#include <array>
#include <string>

struct PanelInfo {
    static void Describe(auto& d) {
        d.Field("type", &PanelInfo::type);
        d.Field("path", &PanelInfo::path);
    }

    TYPE_POPUP type = TYPE_POPUP::none;
    std::string path;  // of the template's file: "content/templates/Scene/Panels/PanelCredit.yaml"
};

namespace ServerTargetNameKeys {

inline constexpr std::string_view SERVER_TEST = "test", SERVER_QA = "qa", SERVER_LIVE = "live";
inline constexpr std::array Keys{SERVER_TEST, SERVER_QA, SERVER_LIVE};

}  // namespace ServerTargetNameKeys

struct ServerInfo {
    std::string ToString() const { return name + qsvServiceCheck + qsvFaq + qsvCoupon; }

    static void Describe(auto& d) {
        d.Field("name", &ServerInfo::name);
        d.Field("qsvServiceCheck", &ServerInfo::qsvServiceCheck);
        d.Field("qsvFaq", &ServerInfo::qsvFaq);
        d.Field("qsvCoupon", &ServerInfo::qsvCoupon);
    }

    std::string name = "-name-";
    std::string qsvServiceCheck = "http://~~", qsvFaq = "http://~~", qsvCoupon = "http://~~";  // web pages
};

struct MovieInfo {
    static void Describe(auto& d) {
        d.Field("overrided", &MovieInfo::overrided);
        d.Field("filename", &MovieInfo::filename);
        d.Field("embeded", &MovieInfo::embeded);
    }

    bool overrided = false;  // a target's entry counts only with this
    std::string filename;
    bool embeded = true;  // packaged, not downloaded
};

/// The game's page in the store.
struct ReviewInductionInfo {
    std::string GetUrl() const { return aosUrlFromL10N ? Localization2::Get(aosUrl) : aosUrl; }

    static void Describe(auto& d) {
        d.Field("aosUrl", &ReviewInductionInfo::aosUrl);
        d.Field("aosUrlFromL10N", &ReviewInductionInfo::aosUrlFromL10N);
        d.Field("iosUrl", &ReviewInductionInfo::iosUrl);
        d.Field("iosUrlFromL10N", &ReviewInductionInfo::iosUrlFromL10N);
    }

    std::string aosUrl, iosUrl;
    bool aosUrlFromL10N = false, iosUrlFromL10N = false;
};

struct PolicyInfo {
    std::string GetUrl() const { return urlFromL10N ? Localization2::Get(url) : url; }

    static void Describe(auto& d) {
        d.Field("url", &PolicyInfo::url);
        d.Field("urlFromL10N", &PolicyInfo::urlFromL10N);
        d.Field("openExternalBrowser", &PolicyInfo::openExternalBrowser);
    }

    std::string url;
    bool urlFromL10N = false;
    bool openExternalBrowser = false;
};
