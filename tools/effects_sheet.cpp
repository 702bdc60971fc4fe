// Photographs every effect at four moments, from the game's camera and beside a driving car, as
// "NN-Name-moment.png" in the present folder. docs/effects.sh makes a sheet of them.
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/assets/Templates.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/ObjectPool.h"
#include "enginekit/objects/TemplateUtil.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "play/Game.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/effects/GameFX.h"

#include <fstream>

using namespace engine;

namespace {

// Distance per unit of time, multiplied by the frame's delta. The longest ride, at pace 2, lasts
// 0.44 * 2 = 0.88 and covers about 2.44, well within the laid road.
constexpr float CarSpeed = 2.77f;

// What an effect may need to start: the car, a point on it for trails, the root of the screen's
// interface, and the effects player. Built anew for each subject.
struct Stage {
    Vec3 pos() const { return car->position(); }

    Ref<Object> car, anchor, hud;
    Ref<GameFX> fx;
};

// One numbered row of the sheet. The name goes into the file name, and start sets the effect off
// on a finished stage.
struct Subject {
    std::string name;
    float pace;  // stretches the moments
    std::function<void(const Stage&)> start;
    // When false, the car stands still while the pictures are taken.
    bool drives = true;
};

Ref<Object> Make(const std::string& path, Ref<Object> parent = {}) {
    return Templates::Load(path)->Instantiate(parent);
}

// Clears the scene and sets it up again, so nothing left over from one effect shows in the
// pictures of the next.
Stage BuildStage() {
    for (const Ref<Object>& root : Scene::Roots()) root->DestroyNow();
    // The new dispatcher is in place before any object of the new stage is made, and carries over
    // nothing registered with the old one.
    G.ED = MakeChecked<EventDispatcher>();

    Ref<Object> grass = Zelkin::TemplateUtil::CreatePrimitive(Solid::Shape::box);
    grass->SetLocalScale({60, 1, 60});
    grass->SetPosition({0, -0.9f, 0});
    grass->Get<MeshRenderer>()->SetTint(*Color::FromHex("86D45E"));
    // Both ends are included: 25 pieces, one unit apart.
    for (int z = -16; z <= 8; ++z) Make("Models/RoadPiece")->SetPosition({0, 0, z});

    Stage stage{.car = Object::Create("Car")};
    // Model, shadow and trail anchor are children of the car, so moving or scaling the car takes
    // them along.
    Make("Figures/Car001", stage.car);
    Make("Game/PlimboShadowProjector", stage.car);
    stage.anchor = Object::Create("GUIDE_TRAIL", stage.car);
    stage.anchor->SetLocalPosition({0, 0.28f, 0.41f});
    stage.hud = Make("UI/Root");

    Ref<GameCamera> camera = Make("Game/GamePlayCore")->GetBelow<GameCamera>();
    camera->SetFollowTarget(stage.car, TYPE_CAMERA_TARGET::actor);
    camera->StartZoomIn(false);
    stage.fx = Make("Game/GamePlayFX")->Get<GameFX>();
    stage.fx->Init();
    return stage;
}

// The effect becomes a child of the car: position and angles are relative to it, and the effect
// travels with it.
void Ride(const Stage& stage, const std::string& name, Vec3 position = {}, Vec3 angles = {}) {
    Ref<Object> effect = Make("GameKit/Effect/" + name, stage.car);
    effect->SetLocalPosition(position);
    effect->SetLocalEuler(angles);
}

// The height is measured from the interface root's own origin; a negative one lies below it.
Ref<Object> HudAnchor(const Stage& stage, float height) {
    Ref<Object> anchor = Object::Create("Anchor", stage.hud);
    anchor->SetLocalPosition(Up * height);
    return anchor;
}

std::vector<Subject> Subjects() {
    using namespace EventCreator;
    using enum ACTION_RESULT;
    using Fx = GameFX::FxType;
    // The inner lambda copies its values, as it runs long after this function has returned. The
    // event is made only then, with the car's position at that moment.
    auto turn = [](ACTION_RESULT result, bool isPerfect) {
        return [=](const Stage& s) { G.DispatchEvent(ActionTurnEvent(s.pos(), result, 0, isPerfect)); };
    };
    // The position goes first, then the extra values: event(FeverStartEvent, 3.f) calls
    // FeverStartEvent(pos, 3.f). A function passed this way loses its default arguments, so each
    // entry must spell them all out.
    auto event = [](auto factory, auto... more) {
        return [=](const Stage& s) { G.DispatchEvent(factory(s.pos(), more...)); };
    };
    auto item = [](TYPE_ITEM type) { return [=](const Stage& s) { s.fx->AddTrail(type, s.anchor, 5); }; };
    auto alerts = [](const Stage& s) {
        Ref<Object> anchor = HudAnchor(s, -310);
        for (auto type : {TYPE_ITEM::shield, TYPE_ITEM::score2x}) s.fx->ShowItemAlert(type, anchor, 5);
    };
    // The order gives the numbers in the file names, so a new entry in the middle renumbers all
    // that follow.
    return {
        {"SignPerfectAction", 1.2f, turn(great, true)},
        {"SignBest", 1, turn(great, false)},
        {"SignNormal", 1, turn(good, false)},
        {"SignBad", 1, turn(bad, false)},
        {"JumpDouble", 0.8f,
         [](const Stage& s) {
             // The car is lifted before the event is made, so the event carries the raised
             // position. The drive moves it only along Forward and does not bring it down.
             s.car->SetPosition(s.pos() + Up * 0.8f);
             G.DispatchEvent(JumpEvent(s.pos(), true));
         }},
        {"GetCoin", 0.7f, event(HitCoinEvent, TYPE_ITEM::coin)},
        {"Fever", 0.9f, event(FeverStartEvent, 3.f)},
        {"FeverHit", 1, event(CrashObstacleEvent, 0, 0, true)},
        {"NpcPress", 1, event(PressObstacleEvent, 0, 0, SoundType::None)},
        {"ObstacleHit", 1, event(HitObstacleEvent, 0, 0, true, TYPE_OBSTACLE_GFX::commonHit)},
        {"ObstacleIgnore", 1, event(IgnoreObstacleEvent, 0, 0)},
        {"ObstacleExplosion", 1.3f, event(ExplosionObstacleEvent, 0, 0)},
        {"ObstacleToItem", 1,
         [](const Stage& s) { G.DispatchEvent(ChangeObstacleIntoItem(s.pos() - Forward * 1.8f)); }},
        {"InstantDeath", 1.5f, event(GameOverEvent, TYPE_GAMEOVER::wrongRoad), false},
        {"CheckPointApper", 1, event(BatteryReviveShowEvent), false},
        {"CheckPoint", 1.5f, event(ActionCheckPointEvent)},
        {"StageChange", 1.5f, [](const Stage& s) { s.fx->PlayNormalFX(Fx::StageChange, s.pos(), 2); }, false},
        {"SignResult", 1, [](const Stage& s) { s.fx->PlayNormalFX(Fx::SignResult, s.pos() + Up * 1.5f, 1); }, false},
        {"TrailFever", 2, [](const Stage& s) { s.fx->AddTrail_Fever(s.anchor, 5); }},
        {"TrailFeverGhost", 2, [](const Stage& s) { s.fx->AddTrail_FeverGhost(s.anchor, 5); }},
        {"TrailShield", 2, item(TYPE_ITEM::shield)},
        {"TrailScore2x", 2, item(TYPE_ITEM::score2x)},
        {"TrailMagnet", 2, item(TYPE_ITEM::magnet)},
        {"TrailGiant", 2,
         [](const Stage& s) {
             // The anchor is scaled with the car: its height of 0.28 becomes 0.28 * 1.7 = 0.476.
             s.car->SetLocalScale(Vec3(1.7f));
             s.fx->AddTrail_Giant(s.anchor, 5);
         }},
        {"Car_Smoke", 2,
         [](const Stage& s) {
             Ride(s, "P_VFX_Car_Smoke", {0, 0.05f, 0.24f}, {0, 90, 90});
         }},
        {"Car_Stun", 1, [](const Stage& s) { Ride(s, "P_VFX_Car_Stun"); }, false},
        {"Car_MomentaryShield", 1, [](const Stage& s) { Ride(s, "P_VFX_Car_MomentaryShield"); }},
        {"ItemNormalScore", 1.4f, [](const Stage& s) { s.fx->PlayNormalScores(100, s.hud, s.pos()); }},
        {"ItemBigScore", 1.4f, [](const Stage& s) { s.fx->PlayBigScores(10000, s.hud, s.pos()); }},
        {"ItemComboScore", 1.4f, [](const Stage& s) { s.fx->PlayComboScores(1400, s.hud, s.pos()); }},
        {"ItemComboMessage", 1, [](const Stage& s) { s.fx->PlayComboMessage(12, HudAnchor(s, 220)); }},
        {"ItemBatteryLoss", 1.4f, [](const Stage& s) { s.fx->PlayBatteryLoss(-1, s.hud); }},
        {"ItemAlert", 1, alerts},
    };
}

void Photograph(const Subject& subject, int number) {
    Stage stage = BuildStage();
    // One frame passes on the new stage before the effect begins.
    RunFrame();
    subject.start(stage);

    // Taken after the start, so building the stage does not eat into the moments.
    double start = Time::Now();
    // The moments must rise, for the clock is not set back between shots. Pace 2 turns them into
    // 0.12, 0.3, 0.56 and 0.88.
    for (int shot = 0; float moment : {0.06f, 0.15f, 0.28f, 0.44f}) {
        while (Time::Now() < start + moment * subject.pace) {
            // The car moves before the frame is run, so that frame already shows it in its new
            // place.
            if (subject.drives) stage.car->SetPosition(stage.pos() - Forward * (CarSpeed * Time::Delta()));
            RunFrame();
        }
        // Shots count from 1, as in "01-SignPerfectAction-1.png". The stream is a temporary, so
        // the file is closed before the next frame runs.
        std::ofstream(fmt::format("{:02}-{}-{}.png", number, subject.name, ++shot), std::ios::binary)
            << Display::Get().CaptureScreen().EncodePng();
    }
}

}  // namespace

int main() {
    Window::OpenOffScreen();
    Boot();
    G.InitEngineSetting();
    EventCreator::Init();
    Game.SetReady(true);
    // Subjects only describes the effects; each starts inside Photograph, once its own stage
    // stands.
    for (int number = 0; const Subject& subject : Subjects()) Photograph(subject, ++number);
    EndSession();
}
