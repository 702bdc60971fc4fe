/*
 * Tidies and checks a nickname while it is typed and again on submitting, then asks the server to
 * change it. A name that is too short never leaves the panel; one the server does not accept shows
 * the bad word message and lets the player try again.
 */
#include "panels/settings/entry/PanelNickname.h"

#include "engine/base/Text.h"
#include "engine/platform/WebForm.h"
#include "model/DRequestParam.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

std::string PanelNickname::GetInput() const {
    std::string nick(engine::Trim(lblNick->value()));
    // Both neighbours must be spaces, so double letters stay: "aa   b" becomes "aa b". unique only
    // gathers the surplus at the end; erase removes it.
    const auto surplus = std::ranges::unique(nick, [](char a, char b) { return a == ' ' && b == ' '; });
    nick.erase(surplus.begin(), surplus.end());
    return nick;
}

bool PanelNickname::IsValid(const std::string& nick) {
    // Bytes, not letters: in UTF-8 two syllables take 6 and fail, three take 9 and pass, and plain
    // Latin needs seven letters.
    constexpr size_t LeastBytes = 7;  // so three syllables of Hangul will do
    if (nick.size() < LeastBytes) widErrorLength->SetActive(true);
    return nick.size() >= LeastBytes;
}

void PanelNickname::HideErrorMessages() {
    widErrorLength->SetActive(false);
    widErrorBadWord->SetActive(false);
}

void PanelNickname::ProcRequest(const std::string& nick) {
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("nick", engine::EscapeUrl(nick));
    GSApi::impl().ChangeNickname(rp, {this, &PanelNickname::ProcRequest_Complete},
                                 {this, &PanelNickname::ProcRequest_Error});
}

void PanelNickname::ProcRequest_Complete(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // Only an "nc" of "1" closes the panel; a missing or different value counts as a refusal.
    reply.Has("nc") && reply["nc"].AsText() == "1" ? Close() : widErrorBadWord->SetActive(true);
}

void PanelNickname::ProcRequest_Error(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void PanelNickname::OnChange_Nick() {
    // Cleared first, because IsValid can show the length message but never hides it. Its result is
    // not needed here.
    HideErrorMessages();
    IsValid(GetInput());
}

void PanelNickname::OnClick_Submit() {
    if (const std::string nick = GetInput(); IsValid(nick)) ProcRequest(nick);
}

void PanelNickname::InitPanel() {
    AddClick(btnClose, &PanelNickname::OnClick_Close);
    AddClick(btnSubmit, &PanelNickname::OnClick_Submit);
    lblNick->onChange.Set({this, &PanelNickname::OnChange_Nick});
    lblNick->onSubmit.Set({this, &PanelNickname::OnClick_Submit});
    HideErrorMessages();
    BasePanel::InitPanel();
}
