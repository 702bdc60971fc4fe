// What the tests of mail, friends and races share: a server whose replies are made by hand, and pieces on the screen.
#pragma once

#include "model/DRequestParam.h"
#include "server/GSApi.h"
#include "storage/ResourceAssetProvider.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

/// Gives `reply` to whatever is asked, or refuses without one.
struct HandMadeServer : GSApiImpl {
    static HandMadeServer& TakeOver() {
        GSApi::Use(std::make_unique<HandMadeServer>());
        return dynamic_cast<HandMadeServer&>(GSApi::impl());
    }

    void GetMailList(OnSuccess yes, OnError no) override { Answer({}, yes, no); }
    void ReadMail(const DRequestParam& rp, OnSuccess yes, OnError no) override { Answer(rp, yes, no); }
    void GetRaceRecords(OnSuccess yes, OnError no) override { Answer({}, yes, no); }
    void GetRaceReplay(const DRequestParam& rp, OnSuccess yes, OnError no) override { Answer(rp, yes, no); }

    void Answer(const DRequestParam& rp, OnSuccess yes, OnError no) {
        asked = rp.Clone();
        reply ? yes(*reply) : no(TYPE_ERROR_MSG::badRequest);
    }

    std::optional<Dict> reply;
    DRequestParam asked;
};

/// In the middle of the screen, above the lobby.
template <class Class>
Class& Place(const std::string& path) {
    const Ref<Object> holder = PopupControl::OpenPopup(TYPE_POPUP::friends)->object().FindChild("Card");
    RunSeconds(1);
    return *WidgetUtil::AddChild(holder, *Zelkin::ResourceAssetProvider::Load(path))->template Get<Class>();
}

inline bool Shows(const Ref<Object>& object) {
    return object->activeInHierarchy();
}
inline bool Shows(const Ref<Component>& widget) {
    return widget->object().activeInHierarchy();
}
