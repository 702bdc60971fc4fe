#include "scenes/FuncUtil.h"

#include "enginekit/device/DeviceUtil.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

void FuncUtil::CallIfConnectedInternet(Action handle, bool moveToTitle) {
    if (Zelkin::DeviceUtil::CanUseInternet()) return handle();

    const auto onAnswer = [handle, moveToTitle](bool triesAgain) {
        if (triesAgain) return CallIfConnectedInternet(handle, moveToTitle);
        if (moveToTitle) SceneChanger::ChangeToTitle();
    };
    PopupControl::OpenErrorPopup()->SetType(TYPE_ERROR_MSG::offline).SetConfirmCallback(onAnswer, false).Init(0);
}
