// Keeps the focus marks of a stage's tutorial screens over fixed points of its map. Marks get the points in the order
// in which they first show.
#pragma once

#include "ui/ingame/coach/TutorialFocusPosControlBase.h"

#include <map>
#include <vector>

class InGameTutorialFocusPosControl : public TutorialFocusPosControlBase<InGameTutorialFocusPosControl> {
public:
    /// Whether the stage being played has such points.
    static bool IsTutorialStage();

    void Init();
    /// None beyond the stage's points.
    Ref<Object> GetDest(size_t index) const;

    void OnFrame() override;

protected:
    void OnEnableTutorialFocus(const EUIEvent& event) override;
    void OnDisableTutorialFocus(const EUIEvent& event) override;

private:
    void AddDest(const std::vector<Vec3>& positions);

    std::vector<Ref<Object>> destPosList_;
    std::vector<Ref<Object>> enabledFocusMarkList_;
    std::map<engine::Id, Ref<Object>> focusMarks_;  // the point of each mark that has shown
};
