// The things of the islands that show their child "Show_New" while something waits behind them. The counts come
// from lobby/badges/.
#pragma once

#include "lobby/buttons/ObjectButton.h"
#include "model/events/PlimboEventType.h"

// Holds the shared behaviour, while subclasses supply only the event. Listening starts in
// `ObjectButton::Init`, so a button that was not initialised gets no notices.
class NoticeObjectButton : public ObjectButton {
protected:
    void AddEventLisenters() override;
    // Asked once, while listeners are added; a different answer later would not move the
    // subscription.
    virtual PlimboEventType GetNoticeEventType() const = 0;

private:
    void OnNotice(const EUIEvent& notice);

    // Looked up when listeners are added. It stays empty if the object has no such child, and
    // notices then do nothing.
    Ref<Object> newEffect_;
};

// Gives each event its own class, so a new noticing button needs just one more alias-like subclass
// below.
template <PlimboEventType Notice>
class NoticeObjectButtonFor : public NoticeObjectButton {
    PlimboEventType GetNoticeEventType() const final { return Notice; }
};

class AchievementObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_NEW_ACHIEVEMENT_NUM> {};
class InvenPlimboObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_NEW_COMPLETED_COLLECTION_NUM_PLIMBO> {
};
class InvenPetObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_NEW_COMPLETED_COLLECTION_NUM_PET> {};
class LuckySpinObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_LUCKY_SPIN_NUM> {};
class Race2ObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_RACE_CHALLENGE_NUM> {};
class EventShopObjButton : public NoticeObjectButtonFor<PlimboEventType::CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM> {};
