/*
 * Gives one object work for many stages of a frame and checks the order in which a single frame
 * gets through it. The fixture's constructor queues the work, and the component, the display and
 * the callbacks note their words in one shared diary. The tests then run the frame, restart the
 * session before it, or make its scene change fail, and read the diary or the complaints.
 */
#include "engine/Frame.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tweens.h"
#include "engine/assets/Templates.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TriggerListener.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Touches.h"
#include "engine/ui/Tweeners.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Frame : testing::Test {
    static inline std::vector<std::string> diary;  // outlives the session

    static Action Noting(std::string what) {
        return [what] { diary.push_back(what); };
    }

    struct Screen : Display {
        void ShowFrame() override { diary.push_back("drawing"); }
    };

    struct Busy : Component, TriggerListener {
        void OnTriggerEnter(Collider&) override { diary.push_back("trigger"); }
        void OnFirstFrame() override { diary.push_back("first"); }
        void OnFrame() override { diary.push_back("frame"); }
        void OnLateFrame() override { diary.push_back("late"); }
        void OnDestroyed() override { diary.push_back("destroyed"); }
        void OnKey() { diary.push_back("input"); }
        void OnCue() { diary.push_back("clip"); }

        static void Describe(auto& d) {
            d.Operation("OnKey", &Busy::OnKey);
            d.Operation("OnCue", &Busy::OnCue);
        }
    };

    /// Has something due in every part of the next frame.
    Frame() {
        // The diary is static, so without this it would still hold the words of the test before.
        diary.clear();
        PutContent("templates/Scenes/Next.yaml", "");
        // The child lies close enough to the box to set off its trigger. The zero duration and the
        // event at time 0 make the tweener and the clip due in the very first frame.
        PutContent("templates/Busy.yaml", R"(
components:
  BoxCollider: {isTrigger: true}
  MeshRenderer: {solids: [{shape: box}]}
  ClipPlayer: {clips: {Cue: {events: [{time: 0, call: OnCue}]}}}
  TweenScale: {duration: 0}
children:
  Other: {position: [0, 0, -0.5], components: {SphereCollider: , Camera: }}
)");
        const Ref<Object> object = Templates::Load("Busy")->Instantiate();
        const Ref<Busy> busy = object->Add<Busy>();

        // The scene is asked for first and expected last, so the order in the diary cannot come
        // from the order of asking.
        Scene::Load("Next", Noting("scene"));
        // Takes effect only late in the frame: the object is still used below and must get through
        // the other stages before it notes its end.
        object->Destroy();
        busy->After(EndOfFrame(), Noting("end of frame"));
        Display::Use(std::make_unique<Screen>());
        object->Get<MeshRenderer>()->WatchVisibility([](bool) { diary.push_back("seen"); });
        Tweens::Interval(nullptr, 0).OnComplete(Noting("tween"));
        object->Get<TweenScale>()->onFinished.Add(Noting("tweener"));
        Routines::After(NextFrame(), Noting("routine"));
        Touches::SetFallThrough(object);
        Input::Post({InputEvent::Kind::keyDown, Key::space});
    }
};

struct Fragile : Component {
    static inline bool breaks = false;

    Fragile() {
        if (breaks) throw std::runtime_error("broken");
    }
};

TEST_F(Frame, EverythingHappensInItsOrder) {
    RunFrame();
    EXPECT_THAT(diary, ElementsAre("input", "trigger", "first", "frame", "routine", "tweener", "tween", "clip", "late",
                                   "seen", "drawing", "end of frame", "destroyed", "scene"));
}

TEST_F(Frame, NothingThatWasDueReachesIntoTheNextSession) {
    RestartSession();
    RunFrames(2);
    EXPECT_THAT(diary, ElementsAre("destroyed"));
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(Frame, GoesOnWhenASceneCannotBeMade) {
    RegisterComponents<Fragile>();
    PutContent("templates/Scenes/Next.yaml", "children: {Vase: {components: {Fragile: }}}");
    // Loaded while Fragile can still be made, so what fails later is the making of the new scene,
    // inside RunFrame. The flag is static and has to be taken back afterwards.
    Templates::Load("Scenes/Next");
    Fragile::breaks = true;
    EXPECT_NO_THROW(RunFrame());
    Fragile::breaks = false;
    EXPECT_THAT(TakeComplaints(), ElementsAre("broken"));
}

}  // namespace
