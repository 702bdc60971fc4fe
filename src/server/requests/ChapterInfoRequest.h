// Asks for all that the lobby shows, and hands the reply out to the records in `G`. One object serves one request at a
// time, and must live until the answer has come.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"

struct DMap;

class ChapterInfoRequest : public engine::Tracked {
public:
    using OnMaps = Delegate<void(CheckedPtr<DMap> stageMap, CheckedPtr<DMap> crazyMap)>;
    using OnMap = Delegate<void(CheckedPtr<DMap> crazyMap)>;

    void RequestInfo(int advChapterID, int crazyChapterID, OnMaps onSuccess, Action onFail);
    /// For another crazy chapter alone.
    void RequestCrazyInfo(int chapterID, OnMap onSuccess, Action onFail);

    // The answers.
    void OnLobby(const Dict& reply);
    void OnCrazyLobby(const Dict& reply);

private:
    OnMaps onSuccess_RequestChapterInfo;
    OnMap onSuccess_RequestCrazyInfo;
    int advChapterID = 0;
};
