/*
 * Keeps one service status object per session and creates a GSStatusLocal from the build's API
 * host on first use, unless SetImpl came earlier.
 */
#include "flow/login/GSStatus.h"

#include "core/BuildSettings.h"
#include "core/text/Localization2.h"
#include "engine/base/Session.h"
#include "flow/login/GSStatusLocal.h"

namespace {

// Of the game database and the texts that the content host offers.
constexpr int HostedDatabaseVersion = 1578896286;
constexpr int HostedTextsVersion = 1575439131;

// A type of its own, because PerSession finds its objects by type.
struct Held : std::unique_ptr<GSStatusImpl> {};

}  // namespace

GSStatusImpl& GSStatus::impl() {
    Held& held = engine::PerSession<Held>();
    if (!held) {
        const std::string& host = BuildSettings::Get().apiHost;
        SetImpl(std::make_unique<GSStatusLocal>(host, host + "/cdn/", HostedDatabaseVersion, HostedTextsVersion));
    }
    return *held;
}

void GSStatus::SetImpl(std::unique_ptr<GSStatusImpl> impl) {
    // The former object leaves with the parameter and is destroyed on return, so references from
    // an earlier `impl()` end here.
    engine::PerSession<Held>().swap(impl);
}

std::string GSStatusImpl::GetExternalUrl(GSStatus::ExternalUrlType type) {
    constexpr const char* Keys[] = {"@LINK_TOS",         "@LINK_TOS_TXT", "@LINK_PRIVACY",
                                    "@LINK_PRIVACY_TXT", "@LINK_CANCEL",  "@LINK_FB"};
    // The keys stand in the order of ExternalUrlType: Refund is 4 and gives "@LINK_CANCEL". A
    // value beyond the table gives an empty text.
    const auto index = static_cast<size_t>(type);
    return index < std::size(Keys) ? Localization2::Get(Keys[index]) : "";
}
