/*
 * Keeps a currency label equal to the wallet by comparing the two every frame, and lets events
 * drive it while rewards are flying. The two counters differ only in the record that their
 * constructors pass up. `update_` switches between the modes: the start event clears it, and the
 * currency's end event or the closing of the reward popup sets it, after which the next frame
 * corrects any difference left.
 */
#include "lobby/parts/LobbyCounters.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DMoney.h"
#include "ui/PopupControl.h"

LobbyCoin::LobbyCoin()
    : LobbyCounter({[]() -> int { return G.MONEY->coin; }, TYPE_POPUP::coinShop, PlimboEventType::ADD_COIN,
                    PlimboEventType::END_SKILL_REWARD_ACT_COIN}) {}

LobbyPlimstal::LobbyPlimstal()
    : LobbyCounter({[]() -> int { return G.MONEY->cube; }, TYPE_POPUP::cubeShop, PlimboEventType::ADD_CUBE,
                    PlimboEventType::END_SKILL_REWARD_ACT_GEM}) {}

void LobbyCounter::Init() {
    G.ED->AddEventListener(PlimboEventType::START_SKILL_REWARD_ACT, this, &LobbyCounter::OnStartSkillRewardAct);
    G.ED->AddEventListener(currency_.pieceArrived, this, &LobbyCounter::OnAdd);
    G.ED->AddEventListener(currency_.allArrived, this, &LobbyCounter::OnEndSkillRewardAct);
    G.ED->AddEventListener(PlimboEventType::CLOSE_POPUP, this, &LobbyCounter::OnClosePopup);
}

void LobbyCounter::OnCreated() {
    if (btnShop) btnShop->onClick.Set({this, &LobbyCounter::OpenShop});
    Show(0);
}

void LobbyCounter::OnFrame() {
    // The label is touched only when the balance differs from `shown_`, so a running count is not
    // cut short each frame.
    if (update_ && G.MONEY && currency_.balance() != shown_) Show(currency_.balance());
}

void LobbyCounter::OpenShop() {
    PopupControl::OpenPopup_Shop(currency_.shop);
}

void LobbyCounter::Show(int count) {
    shown_ = count;
    plusActor->Stop();
    plusActor->Init(float(count));
    plusActor->lblNumber->SetText(ToText(count, "N0"));  // a float would round an eight-digit fortune
}

void LobbyCounter::OnAdd(const EUIEvent& event) {
    // The target moves at once, while the label still counts up: 100 and a piece of 20 make 120
    // here. If the wallet holds 120 when polling resumes, the animation runs on undisturbed.
    shown_ += event.num;
    plusActor->Plus(float(event.num));
}

void LobbyCounter::OnStartSkillRewardAct(const EUIEvent&) {
    update_ = false;
}

void LobbyCounter::OnEndSkillRewardAct(const EUIEvent&) {
    update_ = true;
}

// A claim that holds none of this currency sends no end for it.
void LobbyCounter::OnClosePopup(const EUIEvent& event) {
    if (event.popupType == TYPE_POPUP::skillRewardItem) update_ = true;
}
