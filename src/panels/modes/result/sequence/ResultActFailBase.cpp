#include "panels/modes/result/sequence/ResultActFailBase.h"

void ResultActFailBase::SetCharacterActive(bool flag) {
    for (const auto& view : characterViewList) flag ? view->Show() : view->Hide();
}

Steps::Step ResultActFailBase::Character() {
    SetLightActive(false);
    SetCharacterActive(false);

    const auto reveal = [this](const Action& onEnd) {
        SetLightActive(true);
        SetCharacterActive(true);
        onEnd();
    };
    const auto play = [this, reveal](const Action& onEnd) {
        DoAfterDelay(0.5f, [this, reveal, onEnd] { reveal([this, onEnd] { DoAfterDelay(0.2f, onEnd); }); });
    };
    return Schedule{{this, play}, {this, reveal}};
}
