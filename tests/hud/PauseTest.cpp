#include "engine/ui/Toggle.h"
#include "flow/cloud/GameData.h"
#include "hud/OnTheRoad.h"
#include "model/settings/UserStorage.h"
#include "ui/InGamePanelControl.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"
#include "ui/ingame/pause/PanelGamePause.h"
#include "ui/widgets/settings/SettingBar.h"

namespace {

class Pause : public testing::Test {
protected:
    PanelGamePauseBase& Open() {
        Strike(Key::escape);
        PanelGamePauseBase& panel = Opened<PanelGamePauseBase>(run_);
        RunSeconds(0.1);
        return panel;
    }

    StageRun run_ = OnAStraight();
};

TEST_F(Pause, HoldsTheCarUntilTheCountAfterEveryWayOfClosing) {
    const std::function<void()> ways[] = {[] { Click("btnResume"); }, [] { Strike(Key::space); },
                                          [] { Strike(Key::escape); }, [] { Hud().ClosePausePanel(); }};
    for (const auto& close : ways) {
        RunSeconds(0.2);
        run_.events.clear();
        Open();
        Hud().OnClickPause();
        const Vec3 place = run_.carPosition();
        Game.becamePaused = true;
        close();
        ASSERT_TRUE(run_.Until(GAME_READY));
        run_.Tap();
        EXPECT_EQ(run_.carPosition(), place);
        ASSERT_TRUE(run_.Until(GAME_RESUME));
        EXPECT_THAT(run_.Only({GAME_PAUSE, GAME_READY, GAME_RESUME, JUMP}),
                    ElementsAre(GAME_PAUSE, GAME_READY, GAME_RESUME));
        EXPECT_FALSE(Game.isPaused() || Game.becamePaused || Hud().isOpenedPausePanel());
    }
}

TEST_F(Pause, GivingUpAsksFirst) {
    Click("btnPause");
    Opened<PanelGamePauseBase>(run_);
    Click("btnExit");
    Opened<PanelGameExitConfirm>(run_).OnClickNo();
    RunSeconds(1);
    EXPECT_TRUE(Game.isPaused() && Shown<PanelGamePauseBase>());

    Click("btnExit");
    Opened<PanelGameExitConfirm>(run_).OnClickYes();
    EXPECT_THAT(run_.Only({CLICK_EXIT_INGAME, GAME_RESUME}), ElementsAre(CLICK_EXIT_INGAME));
    EXPECT_FALSE(Shown<PanelGamePauseBase>());
}

TEST_F(Pause, LeavingFromTheHudPausesAndAsksToo) {
    Hud().ExitGame();
    Opened<PanelGameExitConfirm>(run_);
    EXPECT_TRUE(Game.isPaused());
    EXPECT_EQ(run_.Count(CLICK_EXIT_INGAME), 0);
}

TEST_F(Pause, TheHudsOwnExitEndsTheRun) {
    Open();
    Hud().OnClickExit();
    ASSERT_TRUE(run_.Until(GAME_OVER));
    EXPECT_EQ(run_.Count(GAME_READY), 1) << "that of the start";
}

TEST_F(Pause, SoundSettingsActAtOnceAndTheQualityAtTheClosing) {
    UserStorage::Setting::gameQuality.Set(0.5f);
    RunSeconds(1);  // the screen is black while the resolution changes
    run_.events.clear();
    PanelGamePauseBase& panel = Open();
    const auto hasMusic = [] { return GameData::instance().GetData("SETTING_USE_BGM")->value().AsFlag(); };
    EXPECT_TRUE(hasMusic() && panel.btnBGM->value());
    EXPECT_EQ(panel.sfxBar->balloon->balloon->alpha(), 0);
    Click("btnBGM");
    EXPECT_FALSE(hasMusic());

    panel.sfxBar->slider->SetValue(0.756f);
    EXPECT_EQ(UserStorage::Setting::sfxVolume(), 0.756f);
    EXPECT_EQ(panel.sfxBar->balloon->lblValue->text(), "75%");
    EXPECT_EQ(panel.sfxBar->balloon->balloon->alpha(), 1);
    panel.gameQualityBar->slider->SetValue(0.995f);
    EXPECT_EQ(panel.gameQualityBar->balloon->lblValue->text(), "Best");
    EXPECT_EQ(UserStorage::Setting::gameQuality(), 0.5f);
    panel.Close();
    ASSERT_TRUE(run_.Until(GAME_RESUME));
    EXPECT_EQ(UserStorage::Setting::gameQuality(), 0.995f);

    RunSeconds(1);
    Open().gameQualityBar->slider->SetValue(0.99f);
    EXPECT_FALSE(hasMusic() || panel.btnBGM->value());
    panel.Close();
    EXPECT_EQ(run_.Count(CHANGE_GAME_QUALITY), 1);
}

TEST_F(Pause, APanelThatWasNeverOpenedStoresNoQuality) {
    UserStorage::Setting::gameQuality.Set(0.5f);
    Object& panel = InGamePanelControl::instance->object().GetBelow<PanelGamePauseBase>(engine::Among::all)->object();
    panel.SetActive(true);
    panel.DestroyNow();
    EXPECT_EQ(UserStorage::Setting::gameQuality(), 0.5f);
}

TEST_F(Pause, AModeWithoutAPausePanelGoesStraightToTheCount) {
    Game.gameMode = TYPE_GAME_MODE::tutorial;
    Hud().OpenPausePanel();
    ASSERT_TRUE(run_.Until(GAME_RESUME));
    EXPECT_FALSE(Game.isPaused());
}

TEST_F(Pause, AReplayIsLeftWithoutAQuestion) {
    auto& panel = *PopupControl::OpenPopup<PanelGamePauseRace>(TYPE_POPUP::gamePauseRace);
    panel.Init(true);
    panel.OnClick_Exit();
    EXPECT_EQ(run_.Count(CLICK_EXIT_INGAME), 1);
}

}  // namespace
