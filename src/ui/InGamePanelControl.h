// The panels that stand ready in a play scene, so that a pause or a result never waits for one to be made. Closing only
// switches them off.
#pragma once

#include "ui/BasePanel.h"

#include <map>
#include <vector>

class InGamePanelControl : public Component {
public:
    struct PanelInfo {
        static void Describe(auto& d) {
            d.Field("type", &PanelInfo::type);
            d.Field("panel", &PanelInfo::panel);
        }

        TYPE_POPUP type = TYPE_POPUP::none;
        Ref<BasePanel> panel;
    };

    /// None when the scene has no such panel.
    static Ref<BasePanel> OpenPanel(TYPE_POPUP type);

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("panelInfos", &InGamePanelControl::panelInfos); }

    static inline Ref<InGamePanelControl> instance;
    std::vector<PanelInfo> panelInfos;

private:
    std::map<TYPE_POPUP, Ref<BasePanel>> cache_;
};
