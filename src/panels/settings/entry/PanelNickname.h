// Takes a new nickname and sends it to the server. It opens by itself, and needs no `Init`.
#pragma once

#include "engine/ui/TextInput.h"
#include "model/enums/Screens.h"
#include "ui/common/PlainPanel.h"

class PanelNickname : public PlainPanel {
public:
    /// Trimmed, and with single spaces.
    std::string GetInput() const;
    /// Shows the length error when it is not.
    bool IsValid(const std::string& nick);
    void HideErrorMessages();
    void ProcRequest(const std::string& nick);
    void ProcRequest_Complete(const Dict& reply);
    void ProcRequest_Error(TYPE_ERROR_MSG error);

    void OnChange_Nick();
    void OnClick_Submit();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelNickname::btnClose);
        d.Field("lblNick", &PanelNickname::lblNick);
        d.Field("btnSubmit", &PanelNickname::btnSubmit);
        d.Field("widErrorLength", &PanelNickname::widErrorLength);
        d.Field("widErrorBadWord", &PanelNickname::widErrorBadWord);
    }

    Ref<engine::Button> btnClose, btnSubmit;
    Ref<engine::TextInput> lblNick;
    Ref<Object> widErrorLength, widErrorBadWord;

private:
    void InitPanel() override;
};
