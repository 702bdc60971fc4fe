// What plates and switches share: they act on entering, from any side, on the objects that they list.
#pragma once

#include "track/signs/SignBase.h"
#include "track/signs/TriggerTargets.h"

template <class Target>
class TriggerSign : public SignBase {
public:
    /// After `targetList` has been filled. An object without a `Target` is passed over.
    void InitTriggerTargets() {
        triggerTargetList.clear();
        for (const Ref<Object>& target : targetList) {
            if (const Ref<Component> component = target ? FirstTargetOf(*target) : nullptr) {
                triggerTargetList.push_back(component);
            }
        }
    }

    void OnCreated() override {
        SignBase::OnCreated();
        useTriggerEnter = true;
        InitTriggerTargets();
    }
    bool GetCheckDirection() const override { return false; }

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("targetList", &TriggerSign::targetList);
    }

    std::vector<Ref<Object>> targetList;

protected:
    /// Those that have been destroyed meanwhile are left out.
    void ForEachTarget(auto call) const {
        for (const Ref<Component>& component : triggerTargetList) {
            if (component) call(dynamic_cast<Target&>(*component));
        }
    }

private:
    static Ref<Component> FirstTargetOf(const Object& target) {
        for (const Ref<Component>& component : target.GetAll<Component>()) {
            if (dynamic_cast<Target*>(component.get())) return component;
        }
        return {};
    }

    std::vector<Ref<Component>> triggerTargetList;
};
