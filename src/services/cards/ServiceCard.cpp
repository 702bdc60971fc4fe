#include "services/cards/ServiceCard.h"

#include "engine/assets/Templates.h"
#include "engine/base/EventLog.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/services/Ads.h"
#include "engine/platform/services/GameServices.h"
#include "engine/ui/UiRoot.h"
#include "services/cards/AchievementsCard.h"
#include "services/cards/CheckoutCard.h"
#include "services/cards/LeaderboardCard.h"
#include "services/cards/PageCard.h"
#include "services/cards/VideoCard.h"

namespace {

Ref<ServiceCard>& CardOnShow() {
    return engine::PerSession<Ref<ServiceCard>>();
}

}  // namespace

void ServiceCard::SwitchOn() {
    engine::AdNetwork::Get().videoScreen = VideoCard::Show;
    engine::Store::Get().checkoutScreen = CheckoutCard::Show;
    engine::Device::Get().showInstead = PageCard::Show;
    engine::GameServices::Get().leaderboardScreen = LeaderboardCard::Show;
    engine::GameServices::Get().achievementsScreen = AchievementsCard::Show;
}

bool ServiceCard::IsUp() {
    return bool(CardOnShow());
}

void ServiceCard::OnFrame() {
    if (engine::Input::WentDown(engine::Key::escape)) OnClick_Close();
}

// The answer waits a frame: the scene may be going, and whoever hears will open panels.
void ServiceCard::OnDestroyed() {
    engine::EventLog::Note("card closed " + object().name);
    const engine::Outcome outcome = outcome_.value_or(engine::Outcome::refused);
    engine::Routines::After(engine::NextFrame(), [onOutcome = onOutcome_, outcome] { onOutcome(outcome); });
}

double ServiceCard::age() const {
    return engine::Time::Now(engine::Clock::real) - openedAt_;
}

void ServiceCard::Leave(engine::Outcome outcome) {
    if (outcome_) return;
    outcome_ = outcome;
    object().Destroy();
}

ServiceCard& ServiceCard::Put(const std::string& name, engine::OnOutcome onOutcome) {
    if (IsUp()) CardOnShow()->OnClick_Close();
    const Ref<engine::UiRoot> sceneRoot = engine::Scene::FindComponent<engine::UiRoot>();
    const Ref<Object> root = sceneRoot ? &sceneRoot->object() : engine::Templates::Load("UI/Root")->Instantiate();

    ServiceCard& card = *engine::Templates::Load("Cards/" + name)->Instantiate(root)->Get<ServiceCard>();
    card.onOutcome_ = onOutcome;
    card.openedAt_ = engine::Time::Now(engine::Clock::real);
    CardOnShow() = &card;
    engine::EventLog::Note("card opened " + name);
    return card;
}
