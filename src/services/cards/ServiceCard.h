// Where a phone would show a screen of its own, a card shows in front of everything: one at a time, and no panel. Its
// cross and Escape leave it. However it goes, also with its scene, it answers exactly once.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/platform/services/Responder.h"

class ServiceCard : public Component {
public:
    /// Gives the platform's services their cards. Without them the services answer as their `Responder`s are set.
    static void SwitchOn();
    /// Still true in the frame in which a card leaves, so that its Escape closes nothing else.
    static bool IsUp();

    void OnClick_Close() { Leave(engine::Outcome::refused); }

    void OnFrame() override;
    void OnDestroyed() override;

    static void Describe(auto& d) { d.Operation("OnClick_Close", &ServiceCard::OnClick_Close); }

protected:
    /// The template "Cards/<name>", in place of the card that is up.
    template <class Card>
    static Card& Open(const std::string& name, engine::OnOutcome onOutcome = {}) {
        return dynamic_cast<Card&>(Put(name, onOutcome));
    }

    /// Real seconds since it opened.
    double age() const;
    void Leave(engine::Outcome outcome);

private:
    static ServiceCard& Put(const std::string& name, engine::OnOutcome onOutcome);

    engine::OnOutcome onOutcome_;
    std::optional<engine::Outcome> outcome_;
    double openedAt_ = 0;
};
