/*
 * Keeps the stars and missions of the adventure by stage and sums the stars up by chapter.
 * UpdateByJson sets the limits first, since both the table of stages and the chapter sums are
 * sized by them. Lookups of an unknown stage or chapter give 0 instead of failing.
 */
#include "model/records/DAdventureLobby.h"

#include "core/collections/DictionaryExtensions.h"
#include "model/G.h"
#include "storage/tables/Tables.h"

using namespace Reading;

void DAdventureLobby::UpdateByJson(const Dict& json) {
    constexpr int starsPerStage = 3;
    Read(json, "openedChapter", openedChapterId);
    Read(json, "lastChapter", chapterLimit);
    Read(json, "spc", stagePerChapter);
    // With 10 chapters of 10 stages: 100 stages, 300 stars in all and 30 per chapter.
    stageLimit = stagePerChapter * chapterLimit;
    starLimit = starsPerStage * stageLimit;
    chapterStarLimit = starsPerStage * stagePerChapter;
    // Adds only the stages that are missing, so stars already known survive another update.
    for (int stageId = 1; stageId <= stageLimit; ++stageId) stageStarList.try_emplace(stageId, 0);

    if (json.Has("stage")) ReadResults(ListOf(json["stage"]));
    Read(json, "map", map);
}

int DAdventureLobby::GetStageStar(int stageId) const {
    return DictionaryExtensions::Get(stageStarList, stageId, 0);
}

bool DAdventureLobby::IsMissionCleared(int stageId) const {
    return DictionaryExtensions::Get(stageMissionList, stageId, 0) == 1;
}

int DAdventureLobby::GetChapterStar(int chapterNo) const {
    return DictionaryExtensions::Get(chapterStarList, chapterNo, 0);
}

void DAdventureLobby::InitStage(int stageId) {
    // Built first, because the chapter number comes from the stage's table row.
    stage = MakeChecked<DAdventureStage>(stageId);
    G.chapterId = stage->chapterNo;
    G.stageId = stage->id;
}

void DAdventureLobby::ReadResults(const List& results) {
    for (const Value& each : results) {
        // "12:3:1" gives stage 12 three stars and a cleared mission.
        List pieces = Pieces(each.AsText());  // "stage:stars:mission"
        int stageId = pieces[0].AsInt();
        Take(pieces[1], stageStarList[stageId]);
        Take(pieces[2], stageMissionList[stageId]);
    }

    // Stage ids run on from chapter to chapter: with 10 per chapter, chapter 2 sums stages 11 to
    // 20. All chapters are summed anew, so a reply may list just some stages.
    int stageId = 0;
    for (int chapterNo = 1; chapterNo <= chapterLimit; ++chapterNo) {
        int stars = 0;
        for (int stageNo = 1; stageNo <= stagePerChapter; ++stageNo) stars += GetStageStar(++stageId);
        chapterStarList[chapterNo] = stars;
    }
}

DChapter::DChapter(const RowStageChapter& row, bool isOpened)
    : chapterId(row.id), chapterName(row.chapterName), isOpened(isOpened) {}
