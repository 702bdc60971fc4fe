// Tells when the first of an object's renderers has come into view, and when the last has left it. Its owner keeps it,
// and hears nothing more once it is gone.
#pragma once

#include "Common.h"
#include "engine/render/MeshRenderer.h"

class VisibleCheckControl;

/// Passes on what the engine says of one renderer, to the control that took it last.
class VisibleCheck : public Component {
public:
    void Init(VisibleCheckControl& owner, engine::MeshRenderer& renderer, int id);
    /// Reports the present state, changed or not.
    void Check() { Report(ren_->IsVisible()); }

private:
    void Report(bool visible);

    Ref<VisibleCheckControl> owner_;
    Ref<engine::MeshRenderer> ren_;
    int index_ = -1;  // among the owner's
};

class VisibleCheckControl : public engine::Tracked {
public:
    /// Over every renderer at or below the object, inactive ones too. All count as unseen at first.
    explicit VisibleCheckControl(Object& owner);
    VisibleCheckControl(const VisibleCheckControl&) = delete;
    VisibleCheckControl& operator=(const VisibleCheckControl&) = delete;

    void AddListener(Action onVisible, Action onInvisible);
    void CheckImmediately();
    bool IsAllInvisible() const;

    void OnVisible(int id);
    /// The listeners hear of it whenever none is left in view, also when none was before.
    void OnInvisible(int id);

private:
    std::vector<bool> states_;
    std::vector<Ref<VisibleCheck>> visibleCheckList_;
    Listeners<> onVisibles_, onInvisibles_;
};
