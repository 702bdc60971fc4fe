/*
 * Builds the lobby's notices and remembers what the player has done with them. The notices live in
 * the list, while hidden ids, the lobby count and the two stamps go through the preferences and
 * are shared by all lists. A notice's id ties the two together, as it is what gets hidden.
 */
#include "model/records/DNoticeList.h"

#include "constants/Constants.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Text.h"
#include "engine/platform/Preferences.h"
#include "model/records/Reading.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/RequestUtil.h"

using namespace Reading;
namespace Preferences = engine::Preferences;

namespace {

// Values already saved on devices are found under these names; a renamed key would lose them.
constexpr char HiddenIds[] = "_NOTICE_IDS_";
constexpr char LobbyCount[] = "_NOTICE_CNT_";
constexpr char NewestStamp[] = "_NOTICE_CTS_";
constexpr char SeenStamp[] = "_NOTICE_PTS_";

std::vector<std::string> ReadHiddenIds() {
    return engine::Split(Preferences::GetString(HiddenIds), "|");
}

// The numbers are stored as texts.
int GetNumber(std::string_view key) {
    // A text that is no number counts as 0.
    return engine::ParseInt(Preferences::GetString(key)).value_or(0);
}

void SetNumber(std::string_view key, int number) {
    Preferences::SetString(key, std::to_string(number));
}

}  // namespace

DNotice::DNotice(TYPE_NOTICE type, const std::string& url, const std::string& img)
    : id(ConvertUtil::MD5(url + img)),
      type(type),
      hasLink(!url.empty()),
      linkUrl(url),
      hasImg(!img.empty()),
      imgUrl(img) {
    if (!hasImg) return;
    downloadPath = RequestUtil::GetCacheFilepath(img, Constants::NOTICE_PATH);
    // Looked up once, here; a later download does not change the flag by itself.
    isDownloaded = Zelkin::PersistentAssetProvider::impl().IsExists(downloadPath);
}

void DNoticeList::Add(TYPE_NOTICE type, const Dict& json) {
    // In the reply "Link" is the page to open and "URL" is the picture.
    infos.emplace_back(type, ReadOr<std::string>(json, "Link", ""), ReadOr<std::string>(json, "URL", ""));
}

bool DNoticeList::IsBlocked(const std::string& id) {
    return std::ranges::count(ReadHiddenIds(), id) > 0;
}

void DNoticeList::ToggleBlock(const std::string& id) {
    std::vector<std::string> ids = ReadHiddenIds();
    // Nothing erased means the id was not hidden, so it is added: from "a|b", toggling b leaves
    // "a", and toggling it again restores "a|b".
    if (std::erase(ids, id) == 0) ids.push_back(id);
    Preferences::SetString(HiddenIds, fmt::to_string(fmt::join(ids, "|")));
}

void DNoticeList::ClearBlockIds() {
    Preferences::SetString(HiddenIds, "");
}

void DNoticeList::SetLobbyNoticeCount(int count) {
    SetNumber(LobbyCount, count);
}

bool DNoticeList::hasLobbyNotice() {
    return GetNumber(LobbyCount) > 0;
}

void DNoticeList::SetLatestStamp(int stamp) {
    SetNumber(NewestStamp, stamp);
}

void DNoticeList::UpdateLatestStamp() {
    SetNumber(SeenStamp, GetNumber(NewestStamp));
}

bool DNoticeList::isUpdatedNoticeWeb() {
    // Seen 5 and newest 7 gives true; UpdateLatestStamp makes both 7, and it turns false.
    return GetNumber(SeenStamp) < GetNumber(NewestStamp);
}
