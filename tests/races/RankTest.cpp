/*
 * Checks what shows the racers' order and surroundings: the list of places, the face above a car
 * and the music of the starting grid. The list is tested with cars made from a template and moved
 * by hand, so the order depends on the positions and times set here and not on driving. A StageRun
 * supplies the game mode, cameras and clock that these widgets work with.
 */
#include "engine/assets/Templates.h"
#include "engine/audio/SoundClip.h"
#include "engine/render/Camera.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/car/CarActor.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/modes/GameModeBase.h"
#include "scenes/camera/GameCamera.h"
#include "support/run/StageRun.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/FocusMarks.h"
#include "ui/ingame/loading/PanelBgmPlayer.h"
#include "ui/ingame/racers/ItemGhostUserTag.h"
#include "ui/ingame/racers/WidPvpRank.h"

using testing::ElementsAre;

namespace {

SmallMap Straight() {
    SmallMap map;
    return map.Road(12).Finish();
}

}  // namespace

TEST(Places, FinishedCarsComeFirstAndTheRestByTheWayThatIsLeft) {
    StageRun run(Straight());
    std::vector<Ref<CarControl>> cars;
    for (int i = 0; i < 5; ++i) {
        const Ref<CarControl> car = engine::Templates::Find("PU_GG_Car001")->Instantiate()->Get<CarControl>();
        car->userInfo = MakeChecked<DUser>(fmt::format("u{}", i));
        car->ctlGame = &run.mode();
        car->CreateRoadPathManager("0,0,-40|0");
        // Car i stands i units along the 40 unit path, so car 4 has the least way left and leads.
        // The ranks, read in the order of the cars, are therefore 5, 4, 3, 2, 1.
        car->roadPathChecker->Update({0, 0, -static_cast<float>(i)});
        cars.push_back(car);
    }
    WidPvpRank& list =
        *engine::Templates::Find("Game/Hud/Places")->Instantiate(PopupControl::FindRootUI())->Get<WidPvpRank>();
    list.Init(cars);
    // The tags stay in the order of the cars and carry the rank, so position 0 of the result is
    // car 0's place.
    const auto places = [&] {
        list.UpdateRank();
        std::vector<int> ranks;
        for (const auto& tag : list.sprUsers) ranks.push_back(tag->rank);
        return ranks;
    };
    // Before the first update a tag shows its position in the list, here 2 for index 1.
    EXPECT_EQ(list.sprUsers[1]->lblRank->text(), "2");
    EXPECT_THAT(places(), ElementsAre(5, 4, 3, 2, 1));
    EXPECT_EQ(list.sprUsers[0]->lblRank->text(), "5") << "at once, so that no two tags say the same";
    // Car 3 is now 0.3 ahead of car 4, which stands at 4. So small a lead must not swap them, or
    // cars side by side would flicker in the list.
    cars[3]->roadPathChecker->Update({0, 0, -4.3f});
    EXPECT_THAT(places(), ElementsAre(5, 4, 3, 2, 1)) << "side by side, cars keep their places";

    const auto finish = [&](int car, float time) {
        cars[car]->isFinish = true;
        cars[car]->lapTime = time;
    };
    // Car 1 goes first, with both the better place so far and the smaller time. The three still
    // driving follow in their old order, so car 4 drops from 1 to 3.
    finish(0, 41.0006f);
    finish(1, 41);
    EXPECT_THAT(places(), ElementsAre(2, 1, 5, 4, 3));
    // By the bare numbers car 3 would come between the two at 41.0003 s. It gets place 3 instead,
    // which still takes it past car 4, as that one has not finished.
    finish(3, 41.0003f);  // level with both, and later in
    EXPECT_THAT(places(), ElementsAre(2, 1, 5, 3, 4));

    ItemGhostUserRankTag& tag = *list.sprUsers[0];
    // The rank and its text change at once, but the tag slides. Right after the updates it is
    // still short of the position for place 2, and a second later it is exactly there.
    EXPECT_LT(tag.object().localPosition().x, 140);
    RunSeconds(1);
    EXPECT_FLOAT_EQ(tag.object().localPosition().x, 140);
    EXPECT_EQ(tag.lblRank->text(), "2");
}

TEST(Places, OfAReplayLeadTheCameraFromCarToCar) {
    StageRun run(Straight());
    std::vector<Ref<CarControl>> cars;
    for (int i = 0; i < 3; ++i) {
        cars.push_back(engine::Templates::Find("PU_GG_Car001")->Instantiate()->Get<CarControl>());
        cars.back()->userInfo = i == 1 ? CheckedPtr<DUser>(G.ME) : MakeChecked<DUser>(fmt::format("u{}", i));
    }
    WidPvpRank& list =
        *engine::Templates::Find("Game/Hud/Places")->Instantiate(PopupControl::FindRootUI())->Get<WidPvpRank>();
    list.Init(&run.mode(), cars);
    // The player is car 1 and is followed first. FocusUser then steps to the next car and wraps
    // from 2 to 0, and the frame is on for the followed car alone.
    for (const size_t followed : {1, 2, 0, 1}) {  // the player's own comes first
        EXPECT_EQ(run.mode().ctlCamera->target, Ref(&cars[followed]->object()));
        for (size_t i = 0; i < cars.size(); ++i) EXPECT_EQ(list.sprUsers[i]->sprFrame->activeSelf(), i == followed);
        list.FocusUser();
    }
}

TEST(AFace, FloatsOverItsCar) {
    StageRun run(Straight());
    ItemGhostUserTag& tag = *Object::Create("Tag", engine::Scene::Find("_GamePlayUI"))->Add<ItemGhostUserTag>();
    const auto layer = [&](const char* name) { return Object::Create(name, &tag.object()); };
    tag.sprFace = layer("Face")->Add<engine::Picture>();
    tag.sprFrame = layer("Frame")->Add<engine::Widget>();
    tag.sprArrow = layer("Arrow")->Add<engine::Widget>();
    // The last argument is the base depth. Face, frame and arrow are stacked on it as 451, 452 and
    // 453, so the arrow is drawn in front.
    tag.Init(&run.car().object(), *G.ME, 450);
    tag.SetAlpha(0.5f);
    RunSeconds(0.5);
    // The tag and the car belong to different cameras, so their world positions can't be compared.
    // Viewport coordinates put both on the same scale.
    const Vec3 shown = FocusMarks::GetUICamera()->WorldToViewport(tag.object().position());
    const Vec3 car = engine::Camera::Main()->WorldToViewport(run.carPosition());
    EXPECT_NEAR(shown.x, car.x, 0.01);
    EXPECT_NEAR(shown.y, car.y, 0.01);
    EXPECT_EQ(std::tuple(tag.sprFace->depth, tag.sprFrame->depth, tag.sprArrow->depth), std::tuple(451, 452, 453));
    EXPECT_EQ(tag.sprArrow->alpha(), 0.5f);
}

TEST(StartingGrid, ItsMusicFollowsOnAndEndsInALoop) {
    StageRun run(Straight());
    const Ref<Object> root = Object::Create("Music");
    const auto source = [&](float length, bool loop) {
        const Ref<engine::AudioSource> made = Object::Create("Piece", root)->Add<engine::AudioSource>();
        made->clip = std::make_shared<engine::SoundClip>();
        made->clip->length = length;
        made->loop = loop;
        return made;
    };
    PanelBgmPlayer& player = *root->Add<PanelBgmPlayer>();
    // The first piece lasts 10 s and the last 2 s. The second loops, so the third never gets its
    // turn.
    player.bgmList = {source(10, false), source(3, true), source(2, false)};
    player.Play();
    // The next piece starts 2 s before the end of the current one: nothing at 7.9 s, both playing
    // at 8.1 s.
    RunSeconds(7.9);
    EXPECT_FALSE(player.bgmList[1]->isPlaying());
    RunSeconds(0.2);
    EXPECT_TRUE(player.bgmList[0]->isPlaying());
    EXPECT_TRUE(player.bgmList[1]->isPlaying());
    RunSeconds(9);
    EXPECT_FALSE(player.bgmList[2]->isPlaying());
    // By 17.1 s the fade is over and the loop has the player's full volume.
    EXPECT_FLOAT_EQ(player.bgmList[1]->volume, player.GetVolume());
}
