// Three small panels that nothing in the game opens. Here are PanelAdvOpen, PanelOpenChapterAll and PanelSendRace2Msg.
#pragma once

#include "engine/ui/Label.h"
#include "ui/common/PlainPanel.h"

class DUserFriend;

/// Announces a chapter with its island.
class PanelAdvOpen : public BasePanel {
public:
    void Init(int chapterID, Action onClickClose);
    /// Only tells the owner, who answers with `CloseOnly`.
    void Close() override { onClickClose_(); }
    void CloseOnly() { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelAdvOpen::btnClose);
        d.Field("lblTitle", &PanelAdvOpen::lblTitle);
        d.Field("lblChapterName", &PanelAdvOpen::lblChapterName);
        d.Field("modelPivot", &PanelAdvOpen::modelPivot);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::Label> lblTitle, lblChapterName;
    Ref<Object> modelPivot;

protected:
    void InitPanel() override;

private:
    void ShowChapter(int chapterID);

    Action onClickClose_;
};

/// Asks the server to open every chapter, and stays when it refuses.
class PanelOpenChapterAll : public PlainPanel {
public:
    void OnClick_Open();

    static void Describe(auto& d) {
        PlainPanel::Describe(d);
        d.Operation("OnClick_Open", &PanelOpenChapterAll::OnClick_Open);
    }

private:
    void OnOpened(const Dict&);
};

/// Would send a friend a word about a tournament.
class PanelSendRace2Msg : public PlainPanel {
public:
    void Init(const DUserFriend&) {}
};
