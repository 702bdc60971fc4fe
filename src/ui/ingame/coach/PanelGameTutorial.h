// A tutorial told in screens, one after another. In the lobby a screen's button stands for a real one below it: its
// step sends what that button would, and then closes the tutorial or goes on to the next screen.
#pragma once

#include "model/enums/Screens.h"
#include "model/events/EventCreator.h"
#include "ui/BasePanel.h"

// Shows the entries of screenList one at a time, and at the end runs the callback it was given.
// Describe ties operation names to the steps, which either close the panel or move curScreen_ on.
// Most steps are made from the three templates below, out of an event maker or a stage number, so
// a step that only sends an event needs a line in Describe and no method of its own. The delayed
// steps share stepDelay_ and isDelaying_ with the clean-up at destruction.
class PanelGameTutorial : public BasePanel {
public:
    void SetEndCallback(Action onEnd) { onEnd_ = std::move(onEnd); }

    /// Says that the tutorial is over, and ends a pause.
    void Clear();
    // The end callback runs while the panel still exists, as Clear comes before the destruction.
    void ClearAndDestroy();
    void ClearAndDestroyWithTween();
    // The cross ends the whole tutorial, not just the screen that is shown.
    void OnClick_Close() override { ClearAndDestroy(); }
    /// This one too.
    static void CloseAllTutorials();

    void ShowNextScreenOrClose();
    /// Input is blocked during the delay. The last screen closes at once.
    void StartNextScreenOrClose(float delay);
    void StopNextScreenOrClose();
    // The 1 is added on the left because the size is unsigned and 0 - 1 would wrap round. With
    // three screens this holds from index 2 on; with none it holds at once.
    bool IsLastStep() const { return curScreen_ + 1 >= screenList.size(); }

    void OnCreated() override { ShowScreen(); }
    // A panel destroyed during a delay would otherwise leave the input blocked.
    void OnDestroyed() override { StopNextScreenOrClose(); }

    static void Describe(auto& d) {
        using Self = PanelGameTutorial;
        using namespace EventCreator;
        BasePanel::Describe(d);
        d.Field("blockInput", &Self::blockInput);
        d.Field("screenList", &Self::screenList);
        d.Operation("ClearAndDestroy", &Self::ClearAndDestroy);
        d.Operation("ClearAndDestroyWithTween", &Self::ClearAndDestroyWithTween);
        // A second name for the operation above.
        d.Operation("OnCloseWithTween", &Self::ClearAndDestroyWithTween);
        d.Operation("ShowNextScreenOrClose", &Self::ShowNextScreenOrClose);

        // The number in the brackets is the stage to walk to and need not match the name: S_Tuto01
        // leads to stage 2.
        d.Operation("S_Tuto01", &Self::CloseAndWalkTo<2>);
        d.Operation("S_Tuto02_Adv3", &Self::CloseAndWalkTo<3>);
        d.Operation("S_Tuto02_GoHome", &Self::S_Tuto02_GoHome);
        d.Operation("S_Tuto03_GoRace", &Self::S_Tuto03_GoRace);
        d.Operation("S_Tuto04_GoCrazy", &Self::S_Tuto04_GoCrazy);
        d.Operation("S_Tuto01_F01_AdvStart", &Self::CloseAndSend<ClickGameStartBtn>);
        d.Operation("S_Tuto_AdvClose", &Self::CloseAndSend<ClickGameReadyBtnClose>);
        d.Operation("S_Tuto02_OpenGatcha", &Self::CloseAndSend<ClickGatchaBtn>);
        d.Operation("S_Tuto02_BuyGatcha", &Self::CloseAndSend<ClickGatchaBtnPlimbo>);
        d.Operation("S_Tuto03_OpenRace", &Self::S_Tuto03_OpenRace);
        d.Operation("S_Tuto04_OpenCrazy", &Self::S_Tuto04_OpenCrazy);
        d.Operation("S_Flow03_OpenPlimbo", &Self::CloseAndSend<ClickGatchaTutorialResultPlimbo>);
        d.Operation("S_Flow04_SelectPlimbo", &Self::GoOnAndSend<ClickInvenTutorialBtnSelectPlimbo>);
        d.Operation("S_Flow04_ClickInvenCloseBtn", &Self::CloseAndSend<ClickInvenCloseByTutorial>);
        d.Operation("S_Flow04_ClickGatchaResultCloseBtn", &Self::CloseAndSend<ClickGatchaResultCloseByTutorial>);
        d.Operation("S_Flow04_ClickLobbyRightBtn", &Self::S_Flow04_ClickLobbyRightBtn);
        d.Operation("S_Flow04_Adv4", &Self::CloseAndWalkTo<4>);
        d.Operation("S_Flow05_CheckBooster01", &Self::GoOnAndSend<ClickGameReadyBtnBooster_1>);
        d.Operation("S_Flow06_BuyGatchaPet", &Self::CloseAndSend<ClickGatchaBtnPet>);
        d.Operation("S_Flow07_OpenMyPet", &Self::CloseAndSend<ClickGatchaTutorialResultPet>);
        d.Operation("S_Flow08_SelectPet", &Self::GoOnAndSend<ClickInvenTutorialBtnSelectPet>);
        d.Operation("S_Flow08_Adv7", &Self::CloseAndWalkTo<7>);
        d.Operation("S_Flow09_CheckBooster02", &Self::GoOnAndSend<ClickGameReadyBtnBooster_2>);
        d.Operation("S_Flow10_CheckBooster03", &Self::GoOnAndSend<ClickGameReadyBtnBooster_3>);
        d.Operation("S_Flow11_SelectCup", &Self::GoOnAndSend<ClickGameReadyBtnRaceBronze>);
        // This step, the next one and S_Tuto01_F01_AdvStart send the same event.
        d.Operation("S_Flow12_RaceStart", &Self::CloseAndSend<ClickGameStartBtn>);
        d.Operation("S_Flow13_CrazyStart", &Self::CloseAndSend<ClickGameStartBtn>);
    }

    int blockInput = 0;  // at the opening, 1 ends a pause; 2 also closes every tutorial
    std::vector<Ref<Object>> screenList;

protected:
    void InitPanel() override;

private:
    static constexpr float StepDelay = 0.3f;  // seconds

    // Takes the maker and not an event, so a new event is made each time the step runs.
    template <const auto& MakeEvent>
    void CloseAndSend() {
        // Closing comes first, so the pause has ended and the end callback has run before anyone
        // hears the event.
        ClearAndDestroy();
        Send(MakeEvent());
    }
    template <const auto& MakeEvent>
    void GoOnAndSend() {
        // The event goes out at once, while the next screen waits for the delay. On the last
        // screen the panel is closed before the event is sent.
        StartNextScreenOrClose(StepDelay);
        Send(MakeEvent());
    }
    // The stage is a template argument so that the step takes no parameters, like the other
    // operations.
    template <int stage>
    void CloseAndWalkTo() {
        ClearAndDestroy();
        Send(EventCreator::MoveCharacterOnStageMapTo(stage));
    }
    static void Send(EventBase& event);
    void S_Tuto02_GoHome();
    void S_Tuto03_GoRace();
    void S_Tuto04_GoCrazy();
    void S_Tuto03_OpenRace();
    void S_Tuto04_OpenCrazy();
    void S_Flow04_ClickLobbyRightBtn();

    void ShowScreen();
    void EndStepDelay();

    // Starts at the first screen and reaches screenList.size() once the last one is done.
    size_t curScreen_ = 0;
    engine::RoutineHandle stepDelay_;
    // True while this panel holds the block popup open.
    bool isDelaying_ = false;
    Action onEnd_;
};
