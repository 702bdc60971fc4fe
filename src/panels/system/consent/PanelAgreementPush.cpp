#include "panels/system/consent/PanelAgreementPush.h"

#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DServerTime.h"

#include <chrono>

void PanelAgreementPush::Init(PushType type) {
    StartTweenDelay([this, chosen = static_cast<size_t>(type)] {
        for (size_t i = 0; i < msgAOSList.size(); ++i) msgAOSList[i]->SetActive(i == chosen);
        for (const auto& date : dateList) date->object().SetActive(date == dateList.at(chosen));
        ShowDate(*dateList.at(chosen));  // a label has the text of its key only once it has been shown
        if (sfxOpen) sfxOpen->Play();
    });
}

void PanelAgreementPush::Close() {
    waitToClose_.Stop();
    DestroyWithTween();
    G.DispatchEvent(EventCreator::CompleteAgreement());
}

void PanelAgreementPush::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
}

void PanelAgreementPush::LazyStart() {
    BasePanel::LazyStart();
    waitToClose_ = After(engine::Seconds(closeDelay), {this, &PanelAgreementPush::Close});
}

void PanelAgreementPush::ShowDate(engine::Label& label) {
    const int serverTime = G.SERVER_TIME->now();  // the server on the device never tells it
    const DateTime now = serverTime != 0 ? TimeUtil::ConvertTimeStampToDateTime(serverTime) : TimeUtil::UtcNow();
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(now));
    label.SetText(Format(label.text(), int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))));
}
