/*
 * Makes an object at each fixed point of the current stage and gives these points to the focus
 * marks. A mark gets its point when it is first enabled, keeps it from then on, and is moved over
 * it on each frame while it is enabled. Init must run before the first mark shows, because a mark
 * that finds no point is remembered without one.
 */
#include "ui/ingame/coach/InGameTutorialFocusPosControl.h"

#include "engine/render/Camera.h"
#include "model/G.h"
#include "ui/ingame/coach/FocusMarks.h"

namespace {

// A stage that is not listed gives an empty list, which is also how IsTutorialStage tells that it
// has no tutorial points.
std::vector<Vec3> FocusPointsOf(int stageId) {
    switch (stageId) {
        case 1: return {{0, 0, 5}, {-7.62f, 0, -4.68f}};
        case 2: return {{-17.2f, -15.2f, 11.19f}, {-18.3f, -15, 10.407f}};
        case 3: return {{0, -0.03f, -4.96f}, {0, 0, -4.25f}};
        case 4: return {{7, 0, 4.667f}};
        case 5: return {{-5.74f, 2.02f, 0}, {-4.34f, 0, 0}, {-5.31f, 0.808f, 0}};
        case 6: return {{0, 0.511f, -3.889f}};
        case 7: return {{5.81f, 0.52f, 0}, {4.55f, 0, 0}};
        case 8: return {{-5.06f, 0.4f, -0.28f}, {-4.44f, 0, 0}, {-5.466f, 0.166f, 0}};
        case 10: return {{7, 0.021f, 0}};
        case 11: return {{-2, 0, 13}};
        case 13: return {{5, 0.0999994f, 4}};
        default: return {};
    }
}

}  // namespace

bool InGameTutorialFocusPosControl::IsTutorialStage() {
    return !FocusPointsOf(G.stageId).empty();
}

void InGameTutorialFocusPosControl::Init() {
    AddDest(FocusPointsOf(G.stageId));
}

Ref<Object> InGameTutorialFocusPosControl::GetDest(size_t index) const {
    return index < destPosList_.size() ? destPosList_[index] : nullptr;
}

void InGameTutorialFocusPosControl::OnFrame() {
    for (const Ref<Object>& mark : enabledFocusMarkList_) {
        const Ref<Object>& point = focusMarks_[mark.id()];
        if (mark && point) FocusMarks::SetPos(*mark, *engine::Camera::Main(), *point);
    }
}

void InGameTutorialFocusPosControl::OnEnableTutorialFocus(const EUIEvent& event) {
    // The number of marks known so far is the index of the next point. In stage 1, with two
    // points, the second new mark gets index 1 and a third gets none. A mark that is already known
    // keeps its point.
    focusMarks_.try_emplace(event.trans.id(), GetDest(focusMarks_.size()));
    enabledFocusMarkList_.push_back(event.trans);
}

void InGameTutorialFocusPosControl::OnDisableTutorialFocus(const EUIEvent& event) {
    const auto listed = std::ranges::find(enabledFocusMarkList_, event.trans);
    if (listed != enabledFocusMarkList_.end()) enabledFocusMarkList_.erase(listed);
}

void InGameTutorialFocusPosControl::AddDest(const std::vector<Vec3>& positions) {
    for (size_t i = 0; i < positions.size(); ++i) {
        destPosList_.push_back(Object::Create(fmt::format("Dest_{}_{}", G.stageId, i)));
        destPosList_.back()->SetPosition(positions[i]);
    }
}
