/*
 * Fills the global addresses from which the game loads its database and texts, resets what is left
 * of earlier notices, and builds the help desk link.
 */
#include "flow/login/GSStatusLocal.h"

#include "constants/Constants.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "engine/platform/Device.h"
#include "engine/platform/WebForm.h"
#include "model/G.h"
#include "model/records/DNoticeList.h"
#include "model/settings/VQSettings.h"
#include "ui/common/PanelExitApp.h"

GSStatusLocal::GSStatusLocal(const std::string& apiHost, const std::string& cdnHost, int db, int l10n) {
    G.API_HOST_ROOT = apiHost;
    G.API_HOST = apiHost + "/api/";
    G.CDN_HOST = cdnHost;

    Constants::DB_VERSION = db;
    // The version is the file name, so a new version means a new address: host "H/cdn/" and
    // version 12 give "H/cdn/ldb/12.png".
    Constants::DB_URL = fmt::format("{}ldb/{}.png", cdnHost, db);
    Constants::L10N_VERSION = l10n;
    Constants::L10N_URL = fmt::format("{}loc/{}.png", cdnHost, l10n);
    Constants::L10N_ZIP_URL = fmt::format("{}loc/{}.zip", cdnHost, l10n);

    G.NOTICE->infos.clear();
    DNoticeList::SetLobbyNoticeCount(0);
    DNoticeList::SetLatestStamp(0);
    PanelExitApp::urlImg = PanelExitApp::urlPage = PanelExitApp::urlLink = "";
}

std::string GSStatusLocal::GetFaqUrl(const std::string& uid, const std::string& name) {
    using engine::EscapeUrl;
    // The localized link receives these values by position, so their order must match its
    // placeholders. Names and device texts are escaped because they may hold spaces or separators.
    const engine::Device& device = engine::Device::Get();
    return Format(Localization2::Get("@LINK_HELPDESK"), uid, EscapeUrl(name), EscapeUrl(device.model),
                  VQSettings::instance().version, EscapeUrl(device.system), G.marketId);
}
