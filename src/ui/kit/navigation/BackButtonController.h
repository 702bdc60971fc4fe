// Lets the back key close a panel, or do whatever else its target does to go back.
#pragma once

#include "Common.h"
#include "engine/input/Input.h"
#include "engine/object/Component.h"

namespace Zelkin {

class IBackButtonTarget {
public:
    virtual bool CanGoBack() = 0;
    virtual void GoBack() = 0;

protected:
    ~IBackButtonTarget() = default;
};

class BackButtonController : public Component {
public:
    template <std::derived_from<IBackButtonTarget> Target>
    void Init(Ref<Target> backButtonTarget) {
        backButtonTarget_ = backButtonTarget;
    }

    void OnFrame() override {
        if (!engine::Input::WentDown(engine::Key::escape)) return;
        auto* target = dynamic_cast<IBackButtonTarget*>(backButtonTarget_.get());
        if (target && target->CanGoBack()) target->GoBack();
    }

private:
    Ref<engine::Tracked> backButtonTarget_;
};

}  // namespace Zelkin
