#include "panels/rewards/confirm/ChestReveal.h"

#include "ui/PopupControl.h"

void ChestReveal::Play() {
    // Not as a routine of its own, which would end if another panel hid this one, and leave the screen blocked.
    const auto at = [this](double seconds, auto step) {
        engine::Routines::After(engine::Seconds(seconds), {this, step});
    };
    SetRevealing(true);
    at(1.2, [this] { sfxOpen->Play(); });
    at(1.8, [this] { objVfxAppear->SetActive(true); });
    at(2.0, [this] {
        sfxFanfare->Play();
        SetRevealing(false);
    });
    at(2.1, [this] { objVfxCard->SetActive(true); });
}

void ChestReveal::OnDestroyed() {
    if (isRevealing_) PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void ChestReveal::SetRevealing(bool isRevealing) {
    isRevealing_ = isRevealing;
    objChest->SetActive(isRevealing);
    objCard->SetActive(!isRevealing);
    objBtn->SetActive(!isRevealing);
    (isRevealing ? PopupControl::OpenBlockPopup : PopupControl::CloseBlockPopup)(TYPE_BLOCK_SCREEN::normal);
}
