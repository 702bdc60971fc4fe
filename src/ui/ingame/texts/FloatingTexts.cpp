/*
 * Fills in short-lived pop-up texts; each Init ends by asking to be recycled after 1.2 seconds.
 * The score and combo texts also follow the graphics quality through SparklingText, which listens
 * from creation to destruction, while the battery text has no such listener.
 */
#include "ui/ingame/texts/FloatingTexts.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

namespace {

constexpr float FloatingSeconds = 1.2f;

}  // namespace

void SparklingText::OnCreated() {
    AutoRecycleAfterSecond::OnCreated();
    SetParticleActive(G.gameQuality == UserStorage::QUALITY_HIGH);
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &SparklingText::OnChangeGameQuality);
}

void SparklingText::OnDestroyed() {
    // The dispatcher may be gone before this text is, so the listener is removed only while there
    // is one.
    if (G.ED)
        G.ED->RemoveEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &SparklingText::OnChangeGameQuality);
}

void SparklingText::OnChangeGameQuality(const EUIEvent& event) {
    SetParticleActive(event.quality == UserStorage::QUALITY_HIGH);
}

void ItemComboScore::Init(int score, Vec3 pos) {
    lblScore->SetText(fmt::format("+{}", score));
    follow->target = pos;
    RecycleAfter(FloatingSeconds);
}

void ItemComboMessage::Init(int combo) {
    lblCombo->SetText(std::to_string(combo));
    RecycleAfter(FloatingSeconds);
}

void ItemBatteryLoss::Init(int amount) {
    // At most one label matches: -2 shows only lblScoreSub2. Setting all four also hides what an
    // earlier Init showed.
    lblScoreAdd1->object().SetActive(amount == 1);
    lblScoreAdd2->object().SetActive(amount == 2);
    lblScoreSub1->object().SetActive(amount == -1);
    lblScoreSub2->object().SetActive(amount == -2);
    RecycleAfter(FloatingSeconds);
}
