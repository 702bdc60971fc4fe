// Notices: pictures with a link that the lobby shows on entry. Which of them the player has hidden for the day, and
// the counters of the notice page, are kept in the plain preferences.
#pragma once

#include "Common.h"

#include <string>
#include <vector>

enum class TYPE_NOTICE { notice = 1, events };

struct DNotice {
    DNotice(TYPE_NOTICE type, const std::string& url, const std::string& img);

    std::string id;  // a digest of link and picture
    TYPE_NOTICE type;
    bool hasLink;
    std::string linkUrl;
    bool hasImg;
    std::string imgUrl;
    std::string downloadPath;  // where the picture is cached
    bool isDownloaded = false;
};

struct DNoticeList {
    void Add(TYPE_NOTICE type, const Dict& json);
    bool isEmpty() const { return infos.empty(); }
    int total() const { return static_cast<int>(infos.size()); }

    static bool IsBlocked(const std::string& id);
    static void ToggleBlock(const std::string& id);
    static void ClearBlockIds();

    static void SetLobbyNoticeCount(int count);
    static bool hasLobbyNotice();

    /// The stamp of the newest notice there is.
    static void SetLatestStamp(int stamp);
    /// The player has seen that one.
    static void UpdateLatestStamp();
    static bool isUpdatedNoticeWeb();

    std::vector<DNotice> infos;
};
