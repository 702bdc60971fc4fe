#include "scenes/animation/VisibleCheckControl.h"

#include "engine/object/Object.h"

void VisibleCheck::Init(VisibleCheckControl& owner, engine::MeshRenderer& renderer, int id) {
    owner_ = &owner;
    index_ = id;
    if (std::exchange(ren_, &renderer).get() != &renderer) renderer.WatchVisibility({this, &VisibleCheck::Report});
}

void VisibleCheck::Report(bool visible) {
    if (owner_) visible ? owner_->OnVisible(index_) : owner_->OnInvisible(index_);
}

VisibleCheckControl::VisibleCheckControl(Object& owner) {
    for (const auto& renderer : owner.GetAllBelow<engine::MeshRenderer>(engine::Among::all)) {
        Ref<VisibleCheck> check = renderer->object().GetOrAdd<VisibleCheck>();
        check->Init(*this, *renderer, static_cast<int>(states_.size()));
        states_.push_back(false);
        visibleCheckList_.push_back(check);
    }
}

void VisibleCheckControl::AddListener(Action onVisible, Action onInvisible) {
    onVisibles_.Add(std::move(onVisible));
    onInvisibles_.Add(std::move(onInvisible));
}

void VisibleCheckControl::CheckImmediately() {
    for (const Ref<VisibleCheck>& check : visibleCheckList_) {
        if (check) check->Check();
    }
}

bool VisibleCheckControl::IsAllInvisible() const {
    return std::find(states_.begin(), states_.end(), true) == states_.end();
}

void VisibleCheckControl::OnVisible(int id) {
    bool isFirst = IsAllInvisible();
    states_.at(id) = true;
    if (isFirst) onVisibles_.Notify();
}

void VisibleCheckControl::OnInvisible(int id) {
    states_.at(id) = false;
    if (IsAllInvisible()) onInvisibles_.Notify();
}
