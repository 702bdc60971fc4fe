// A visit to the settings.
#pragma once

#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "enginekit/device/DeviceUtil.h"
#include "shop/Shopping.h"

class Tinkering : public Shopping {
public:
    using Shopping::Shopping;

    /// Taps, and waits for the panel.
    void Open(const std::string& button, const std::string& panel) {
        Tap(button);
        Until("opened " + panel);
    }
    /// From the lobby, or with "btnSetting" from the login.
    void OpenTab(const std::string& tab, const std::string& button = "Setting") {
        Open(button, "setting");
        if (tab != "Game") Tap(tab + "Tab/Off");
    }
    void Type(const std::string& field, const std::string& text) {
        Tap(field);
        Take("type " + text);
    }
    static void MoveToKorea() {
        engine::Device::Get().country = "KR";
        Zelkin::DeviceUtil::GetCountryCode(true);
    }
    void BackAtTheLogin() {
        Until("scene Title");
        Until("opened login");
    }

    /// A notice says so, and goes.
    bool IsTold(const std::string& words, double seconds = 5) {
        const bool isTold = Reads(words, seconds);
        RunSeconds(3);
        return isTold;
    }

    static bool Shows(const std::string& name) {
        return PopupControl::GetTopPopup()->object().Search(engine::Among::active,
                                                            [&](Object& each) { return each.name == name; });
    }
    /// Some label says so before long.
    bool Reads(const std::string& words, double seconds = 5) {
        const auto says = [&](const Ref<engine::Label>& label) { return label->text().find(words) != words.npos; };
        return WaitFor([&] { return std::ranges::any_of(engine::Scene::FindComponents<engine::Label>(), says); },
                       seconds);
    }
};
