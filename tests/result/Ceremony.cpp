/*
 * Plays the person in front of a result panel: it posts touches and keys, runs frames, and reads
 * the panel's parts by path. A derived class must set panel before anything that waits, watches or
 * reads, since those methods use it unchecked. WatchAFrame decides what to do in one frame, and
 * WatchToTheEnd repeats it until the panel reports its end. The sums of wealth let a test compare
 * the account before and after.
 */
#include "result/Ceremony.h"

#include "constants/Constants.h"
#include "engine/base/EventLog.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"
#include "model/G.h"
#include "model/records/DBattery.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "panels/modes/result/adventure/PanelCrazyOpen.h"
#include "services/ads/AdControl.h"
#include "ui/PopupControl.h"

namespace {

using enum engine::InputEvent::Kind;

// In the order of Wealth, as both functions below use an index here as an index there: booster1 is
// 3 in each.
constexpr TYPE_REWARD Kinds[] = {TYPE_REWARD::coin,     TYPE_REWARD::cube,     TYPE_REWARD::key3,
                                 TYPE_REWARD::booster1, TYPE_REWARD::booster2, TYPE_REWARD::booster3};

void Touch(Vec2 point) {
    engine::Input::Post({.kind = pointerDown, .position = point});
    engine::Input::Post({.kind = pointerUp, .position = point});
}

}  // namespace

Wealth WealthNow() {
    Wealth wealth{G.MONEY->coin, G.MONEY->cube, G.BATTERY->GetCount(TYPE_BATTERY::race)};
    for (size_t i = 3; i < wealth.size(); ++i) wealth[i] = G.ME->GetItemCount(Kinds[i]);
    return wealth;
}

Wealth operator+(Wealth wealth, const std::vector<DReward>& rewards) {
    for (const DReward& reward : rewards) {
        // Rewards of other kinds are passed over. A cube is found at 1 and so adds to the gems.
        if (const auto kind = std::ranges::find(Kinds, reward.type); kind != std::end(Kinds)) {
            wealth[kind - Kinds] += reward.amount;
        }
    }
    return wealth;
}

Ceremony::Ceremony(const SmallMap& map, const StageEntry& entry) : StageRun(map, entry) {
    engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { log_.push_back(event); }});
    Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});
    SetStep(0.05);
}

void Ceremony::TouchTheMiddle() {
    Touch(engine::Scene::FindComponent<engine::UiRoot>()->WorldToScreen(Vec3(0)));
}

void Ceremony::Strike(engine::Key key) {
    engine::Input::Post({keyDown, key});
    engine::Input::Post({keyUp, key});
}

void Ceremony::Press(const std::string& button) {
    // A button that cannot be found makes value() throw, so the test stops here.
    Touch(engine::Touches::Locate(button).value());
    RunFrames();
}

void Ceremony::AwaitPhase() {
    if (!Until([this] { return panel->isTweenCompleted() && !panel->resultAct->IsActing(); })) {
        throw std::runtime_error("the phase does not end");
    }
}

void Ceremony::WatchAFrame() {
    const auto notice = engine::Scene::FindComponent<PanelCrazyOpen>();
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    // Whatever lies over the panel has to go first, and the reward only once it has fully opened.
    // The panel itself is touched only when it waits, so nothing is ever skipped.
    if (notice || (top && top->popupType == TYPE_POPUP::advChapterClearReward && top->isTweenCompleted())) {
        notice ? Strike(engine::Key::enter) : top->Close();
    } else if (panel->isTweenCompleted() && !panel->resultAct->IsActing()) {
        TouchTheMiddle();
    }
    RunFrames();
}

void Ceremony::WatchToTheEnd() {
    for (int frame = 0; frame < 600 && !panel->isActEnd(); ++frame) WatchAFrame();
    if (!panel->isActEnd()) throw std::runtime_error("the ceremony does not end");
}

Object& Ceremony::Part(const std::string& path) const {
    return *panel->object().FindChild("Card/" + path);
}

bool Ceremony::Shows(const std::string& path) const {
    // Divided by the panel's own scale, so a part that is still growing does not count as shown.
    const float size = Part(path).scale().x / panel->object().scale().x;
    return Part(path).activeInHierarchy() && std::abs(size - 1) < 0.001f;
}

std::string Ceremony::TextOf(const std::string& path) const {
    return Part(path).Get<engine::Label>()->text();
}
