// The lists of players whom one may challenge to a duel, and the choice of words to send along. No panel shows them:
// the server on the device knows no friends. Here are RaceMsgList, Race2FriendList and RaceMsgSender.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/BasePanel.h"
#include "ui/widgets/ScrollViewBase.h"

/// The challenges that have come, then the friends without one by their points in the league, then those who owe an
/// answer.
class RaceMsgList : public ScrollViewBase {
public:
    /// From a reply's "messages", "ghosts" (the friends with a recorded race) and "wait".
    void Init(Ref<BasePanel> parentPanel, const Dict& json);
};

/// From a reply's "users".
class Race2FriendList : public ScrollViewBase {
public:
    void Init(Ref<BasePanel> parentPanel, const Dict& json);
};

class RaceMsgSender : public Component {
public:
    void OnClick_Send() {}
    void OnClick_Shuffle();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("btnSend", &RaceMsgSender::btnSend);
        d.Field("btnMsgShuffle", &RaceMsgSender::btnMsgShuffle);
        d.Field("msgList", &RaceMsgSender::msgList);
    }

    Ref<engine::Button> btnSend, btnMsgShuffle;
    std::vector<Ref<engine::Label>> msgList;  // each on a parent of its own, which shows or hides

private:
    void ShowMessage();

    int curMsgIndex_ = 0;
};
