// A visit that stands before a stage.
#pragma once

#include "engine/object/Scene.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

struct AtTheStart : Visit {
    using Visit::Visit;

    /// Returns when the server's answer is on show.
    void OpenReady(int stage) {
        G.stageId = stage;
        panel = PanelGameReadyControl::OpenAdv();
        Until("opened gameReadyStage");
        RunSeconds(0.2);
    }
    void CloseReady() {
        Escape();
        Until("closed gameReadyStage");
    }
    void Start() {
        Tap("btnStart");
        Until("opened gameLoadingStage");
    }

    /// An active widget has a path that ends like that.
    static bool Shows(const std::string& path) {
        return std::ranges::any_of(engine::Scene::FindComponents<engine::UiRect>(),
                                   [&](const auto& widget) { return widget->object().path().ends_with("/" + path); });
    }
    static void EditAccount(const std::function<void(UAccountData&)>& change) {
        GSApi::local().Edit([&](PlayerData& player) { change(player.uAccountData); });
        DRequestParam rp;
        rp.Add("stage", 1);
        GSApi::impl().PrepareAdventureMode(rp, {}, {});  // any reply brings the account
    }
    static UAccountData OnTheServer() {
        UAccountData account;
        GSApi::local().Edit([&](PlayerData& player) { account = player.uAccountData; });
        return account;
    }

    Ref<PanelGameReadyBase> panel;
};
