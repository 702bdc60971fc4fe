// The notice, inside the clear panel, that the stars of this run have opened a crazy chapter.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

class PanelCrazyOpen : public Component {
public:
    void Init(int crazyID);

    // Alike: they wait until the player has closed the notice. Without `Init` they end at once.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd) { PlayAct(std::move(onEnd)); }

    bool isWaiting() const { return isCrazyOpen_ && object().activeSelf(); }
    void OnClick_Close();

    static void Describe(auto& d) {
        d.Field("btnClose", &PanelCrazyOpen::btnClose);
        d.Field("lblOpenCondition", &PanelCrazyOpen::lblOpenCondition);
        d.Field("cubeTexture", &PanelCrazyOpen::cubeTexture);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::Label> lblOpenCondition;
    Ref<engine::Picture> cubeTexture;

private:
    bool isCrazyOpen_ = false;  // there is news that the player has not closed yet
    Action onEnd_;
};
