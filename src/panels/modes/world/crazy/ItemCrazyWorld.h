// A card of `CrazyWorldList`. A locked chapter says how many stars it takes.
#pragma once

#include "model/records/DCrazyLobby.h"
#include "panels/modes/world/list/ChapterCard.h"

// Adds the chapter's state to the common card, where ShowChapter and OnClick_Card read it. The
// base class calls ShowChapter for real chapters only, but it switches focusInfo on the closing
// card too, so focusObj is needed on both kinds.
class ItemCrazyWorld : public ChapterCard {
public:
    struct Data : ChapterCard::Data {
        using ChapterCard::Data::Data;

        CrazyChapterState state = CrazyChapterState::None;
    };

    bool IsCurChapter() const override;
    void OnClick_Card();

    static void Describe(auto& d) {
        ChapterCard::Describe(d);
        d.Field("focusObj", &ItemCrazyWorld::focusObj);
        d.Field("nameObj", &ItemCrazyWorld::nameObj);
        d.Field("noLabel", &ItemCrazyWorld::noLabel);
        d.Field("clearObj", &ItemCrazyWorld::clearObj);
        d.Field("lblCondition", &ItemCrazyWorld::lblCondition);
        d.Operation("OnClick_Card", &ItemCrazyWorld::OnClick_Card);
    }

    Ref<Object> focusObj;  // shown in focus
    Ref<Object> nameObj, clearObj;
    Ref<engine::Label> noLabel, lblCondition;

private:
    // The base's hasFocus reads this object's active flag, so switching it elsewhere changes the
    // answer.
    Object& focusInfo() const override { return *focusObj; }
    void ShowChapter() override;
};
