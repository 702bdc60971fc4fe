// These really draw, off the screen.
#include "engine/assets/Templates.h"
#include "engine/base/EventLog.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Painter.h"
#include "engine/render/Texture.h"
#include "engine/render/View.h"
#include "support/Testing.h"

#include <SDL2/SDL_clipboard.h>
#include <SDL2/SDL_events.h>
#include <epoxy/gl.h>

using namespace engine;

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

// Alpha counts as much as the other channels. The tolerance is about ten steps of 255 in all,
// enough for rounding and blending in eight bits.
MATCHER_P(Shows, color, fmt::format("shows {:.2} {:.2} {:.2} {:.2}", color.r, color.g, color.b, color.a)) {
    *result_listener << fmt::format("{:.2} {:.2} {:.2} {:.2}", arg.r, arg.g, arg.b, arg.a);
    Color off = arg - color;
    return glm::length(Vec4(off.r, off.g, off.b, off.a)) < 0.04f;
}

// A plain quad of two by two units around its object, enough to fill the flat camera's view. It
// counts its paintings so that a test can tell when drawing it was skipped altogether.
struct Card : Painter {
    void Paint(const Camera&, Canvas& canvas) override {
        ++timesPainted;
        canvas.Add(brush, MakeQuad(object().localToWorld(), {-1, -1, 2, 2}, color));
    }
    int paintOrder() const override { return order; }

    Brush brush;
    Color color;
    // Decides between cards at the same depth, where the higher one lies on top.
    int order = 0;
    int timesPainted = 0;
};

// A flat camera sees −1 to 1 both ways.
struct Drawing : testing::Test {
    // The square screen makes the view as wide as it is high. The near plane lies behind the
    // camera so that things at a negative z, in front of the cards at 0, are still drawn.
    Drawing() {
        App::Get().screenSize = {100, 100};
        Window::OpenOffScreen();
        camera->orthographic = true;
        camera->near = -10;
        camera->clear = Camera::Clear::color;
        camera->background = Black;
    }

    Ref<Object> Put(const std::string& yaml) {
        // Each call gets a template name of its own, so several things can stand in one test
        // without replacing each other's content.
        std::string name = fmt::format("Thing{}", ++things);
        PutContent("templates/" + name + ".yaml", yaml);
        return Templates::Load(name)->Instantiate();
    }
    // The doubled braces are single ones in the YAML. The solids go into a list, so a caller can
    // pass several, separated by commas. The default material is unlit so that colours arrive on
    // the screen as they were written.
    Ref<MeshRenderer> PutModel(const std::string& solids, const std::string& material = "shader: unlit") {
        return Put(fmt::format("components: {{MeshRenderer: {{solids: [{}], material: {{{}}}}}}}", solids, material))
            ->Get<MeshRenderer>();
    }
    Ref<Card> PutCard(Color color, float z) {
        Ref<Card> card = Object::Create("Card")->Add<Card>();
        card->color = color;
        card->object().SetPosition({0, 0, z});
        return card;
    }
    // Takes a point on the plane z = 0 and captures the screen anew each time, so changes between
    // two calls show without running a frame.
    Color At(float x, float y) { return Display::Get().CaptureScreen().Sample(camera->WorldToViewport({x, y, 0})); }

    // Made before the constructor's body runs, which already sets it up.
    Ref<Camera> camera = Object::Create("Camera")->Add<Camera>();
    int things = 0;
};

TEST_F(Drawing, ModelsStandWhereTheCameraSaysAndShowOnlyTheirFronts) {
    camera->orthographic = false;
    camera->near = 0.3f;
    camera->object().SetPosition({0, 0, -2});
    auto quad = PutModel("{shape: quad, size: 0.5, position: [0.5, 0.5, 0], color: FF0000}");
    EXPECT_THAT(At(0.5f, 0.5f), Shows(Red));
    EXPECT_THAT(At(-0.5f, 0.5f), Shows(Black));

    // The mirrored copy lands at the upper left. Its negative scale reverses the winding of its
    // triangles, yet its front must still show. The copy moved down lands at the lower right, and
    // the half-turned one at the lower left, away from both samples.
    quad->object().Instantiate()->SetLocalScale({-1, 1, 1});
    quad->object().Instantiate()->SetPosition({0, -1, 0});
    quad->object().Instantiate()->SetEuler({0, 0, 180});
    EXPECT_THAT(At(-0.5f, 0.5f), Shows(Red));
    EXPECT_THAT(At(0.5f, -0.5f), Shows(Red));
    // The half turn takes the quad from x 0.5 to −0.5 and the shift of 1 brings it back, so the
    // same spot is now covered by its back alone.
    quad->object().SetEuler({0, 180, 0});
    quad->object().SetPosition({1, 0, 0});
    EXPECT_THAT(At(0.5f, 0.5f), Shows(Black));
}

TEST_F(Drawing, CardsLieFarToNearThenByOrderWithModelsAmongThem) {
    // Green is put down first but has the higher order, so creation order cannot be what puts it
    // on top. Blue has the highest order of all and still loses, because it is farther away.
    PutCard(Green, 0)->order = 2;
    PutCard(Red, 0)->order = 1;
    PutCard(Blue, 1)->order = 9;
    EXPECT_THAT(At(0, 0), Shows(Green));

    PutModel("{size: 0.5, position: [0, 0, -1], color: FF0000}");
    EXPECT_THAT(At(0, 0), Shows(Red));
    Ref<Card> veil = PutCard(Blue.WithAlpha(0.5f), -2);
    // The clip keeps the right half of the card, so the sample at −0.1 still shows the bare model.
    veil->brush.clip = Rect{0, -1, 1, 2};
    EXPECT_THAT(At(0.1f, 0), Shows(Color{0.5f, 0, 0.5f}));
    EXPECT_THAT(At(-0.1f, 0), Shows(Red));
    // Adding leaves the red whole and puts half of the blue on top, where blending would have
    // halved the red.
    veil->brush.additive = true;
    EXPECT_THAT(At(0.1f, 0), Shows(Color{1, 0, 0.5f}));
}

TEST_F(Drawing, MaterialsFadeGreyAndFlashAModel) {
    // The green box hides the red one even though both are half transparent. If each surface were
    // blended by itself, some red would come through.
    auto model = PutModel("{color: FF0000}, {color: 00FF00, position: [0, 0, -2]}", "shader: unlit, color: FFFFFF80");
    EXPECT_THAT(At(0, 0), Shows(Color{0, 0.5f, 0}));

    // Full alpha again, or the fade from the template would darken what the next shaders show.
    model->OwnMaterial().color = White;
    model->OwnMaterial().shader = *Shader::Find("white");
    EXPECT_THAT(At(0, 0), Shows(White));
    model->OwnMaterial().shader = *Shader::Find("grey");
    EXPECT_NEAR(At(0, 0).r, At(0, 0).g, 0.03f);
    EXPECT_GT(At(0, 0).r, 0.3f);
}

TEST_F(Drawing, TheSunLightsItsSideAndFogHidesWhatIsFar) {
    // The empty material leaves the default shader in place, which takes light, unlike the unlit
    // one used elsewhere.
    PutModel("{shape: sphere, size: 2}", "");
    Put("{rotation: [0, 90, 0], components: {Light: {color: FF0000}}}");
    // Turned by 90 degrees, the light travels towards positive x and meets the left side of the
    // sphere. As it is purely red, the blue stays nearly even on both sides.
    EXPECT_GT(At(-0.8f, 0).r, At(0.8f, 0).r + 0.3f);
    EXPECT_NEAR(At(-0.8f, 0).b, At(0.8f, 0).b, 0.02f);

    camera->orthographic = false;
    camera->near = 0.3f;
    camera->object().SetPosition({0, 0, -5});
    // The sphere's nearest point is 4 away from the camera, past the end of the fog at 3, so
    // nothing of its own colour is left.
    Atmosphere::Get() = {.hasFog = true, .fogColor = Green, .fogStart = 1, .fogEnd = 3};
    EXPECT_THAT(At(0, 0), Shows(Green));
}

TEST_F(Drawing, LaterCamerasDrawTheirLayersOverTheSky) {
    camera->clear = Camera::Clear::sky;
    camera->skyColor = Blue;
    // Without this the first camera would draw the card too, since it sits on the UI layer.
    camera->layers = Layers::Mask(0);
    PutCard(Red, 1)->object().layer = Layers::UI;
    Put("components: {Camera: {depth: 1, clear: depth, layers: [UI], viewport: [0.5, 0, 0.5, 1]}}");
    EXPECT_THAT(At(-0.5f, 0.5f), Shows(Color{0, 0, 0.75f}));
    EXPECT_THAT(At(0.5f, 0), Shows(Red));
}

// The card covers the upper half of the view, and the frame shows the texture that the camera
// later draws into. Showing it once beforehand means that a stale copy of the green picture would
// be noticed afterwards.
TEST_F(Drawing, ASnapshotKeepsItsTransparencyAndShowsWhenItIsUsedAgain) {
    camera->background = Transparent;
    Ref<Card> card = PutCard(Red.WithAlpha(0.5f), 0);
    card->object().SetPosition({0, 1, 0});
    Texture snapshot(Image(8, 8, Green));
    Ref<Card> frame = PutCard(White, 0);
    frame->brush.texture = &snapshot;
    EXPECT_THAT(At(0, -0.5f), Shows(Green));

    // The frame is hidden so that the texture is not read while it is being drawn into.
    frame->SetEnabled(false);
    camera->Render(snapshot);
    // Row 0 is at the bottom, so row 6 lies under the card. The red must be stored at full
    // strength beside its alpha of 0.5, or showing the snapshot would darken it twice.
    EXPECT_THAT(snapshot.image().Get(4, 6), Shows(Red.WithAlpha(0.5f)));
    EXPECT_THAT(snapshot.image().Get(4, 1), Shows(Transparent));

    card->SetEnabled(false);
    frame->SetEnabled(true);
    // Half red over nothing becomes 0.5, and the captured screen is opaque although the background
    // is transparent.
    EXPECT_THAT(At(0, 0.5f), Shows(Color{0.5f, 0, 0}));
    EXPECT_THAT(At(0, -0.5f), Shows(Black));

    snapshot.Edit() = Image(0, 20);  // no pixels at all
    // A texture without pixels counts as none, and the quad shows its plain colour.
    EXPECT_THAT(At(0, -0.5f), Shows(White));
}

TEST_F(Drawing, APictureShowsAgainAfterScenesWithoutIt) {
    PutContent("pictures/Red.png", Image(8, 8, Red).EncodePng());
    const Ref<Card> card = PutCard(White, 0);
    // The brush gets a bare pointer, so the picture has to stay alive after the handle from Load
    // is gone.
    card->brush.texture = Texture::Load("Red").get();
    // Both would otherwise go away with the first change of scene.
    for (Component* kept : std::initializer_list<Component*>{camera.get(), card.get()}) {
        Scene::KeepAcrossScenes(kept->object());
    }
    // The card is hidden for two scenes in a row, so whatever is let go of in the meantime has to
    // come back by itself in the last one.
    for (const std::string scene : {"First", "Second", "Third", "Last"}) {
        PutContent("templates/Scenes/" + scene + ".yaml", "");
        Scene::Load(scene);
        // Load just asks for the change, and no frame runs here that would carry it out.
        Scene::CarryOutChange();
        card->SetEnabled(scene == "First" || scene == "Last");
        EXPECT_THAT(At(0, 0), Shows(card->enabled() ? Red : Black)) << scene;
    }
}

TEST_F(Drawing, TextHasItsOutlineAndATrailFollowsItsObject) {
    Put("components: {Text3D: {text: I, font: Header, size: 2, outline: 0.12, outlineColor: 0000FF}}");
    EXPECT_THAT(At(0, 0), Shows(White));
    EXPECT_THAT(At(0.3f, 0), Shows(Blue));
    EXPECT_THAT(At(0.55f, 0), Shows(Black));

    Ref<Object> comet = Put("{position: [-0.8, -1, 0], components: {Trail: {color: FF0000}}}");
    // The trail needs a frame at the starting point before the jump. The next frame then joins −1
    // to 1, and the sample at 0.5 lies on that stretch.
    RunFrames();
    comet->SetPosition({-0.8f, 1, 0});
    RunFrames();
    EXPECT_THAT(At(-0.8f, 0.5f), Shows(Red));
    RunSeconds(0.5);
    EXPECT_THAT(At(-0.8f, 0.5f), Shows(Black));
}

TEST_F(Drawing, AShadowLiesOnTheColliderBelowAndPalesWithHeight) {
    // Looking straight down, with the top of the box at height 0.
    camera->object().SetEuler({90, 0, 0});
    PutModel("{position: [0, -0.5, 0]}");
    // The collider is a separate object from the visible box, so switching it off takes the shadow
    // away and leaves a white surface to look at.
    Ref<Object> ground = Put("{position: [0, -0.5, 0], components: {BoxCollider: }}");
    Ref<Object> jumper = Put("components: {BlobShadow: {color: 000000, reach: 4}}");
    EXPECT_THAT(At(0, 0), Shows(Black));
    // Halfway up the reach of 4, the black shadow is half as strong, which gives middle grey on
    // white.
    jumper->SetPosition({0, 2, 0});
    EXPECT_THAT(At(0, 0), Shows(Color{0.5f, 0.5f, 0.5f}));
    ground->SetActive(false);
    EXPECT_THAT(At(0, 0), Shows(White));
}

TEST_F(Drawing, NothingIsDrawnBehindAnOpaqueQuadThatFillsTheScreen) {
    const Ref<Card> world = PutCard(Red, 0);
    // The first camera must not see the UI layer, or it would draw the page itself.
    camera->layers = Layers::Mask(0);
    const Ref<Camera> front =
        Put("components: {Camera: {orthographic: true, near: -10, depth: 1, layers: [UI], clear: depth}}")
            ->Get<Camera>();
    // Below lies behind the page and the model in front of it. World belongs to the first camera,
    // so a page that covers everything makes that camera's cards needless too.
    const Ref<Card> below = PutCard(Green.WithAlpha(0.5f), 2), page = PutCard(Blue, 1);
    const Ref<MeshRenderer> model = PutModel("{size: 0.5, color: 00FF00}");
    for (Object* each : {&below->object(), &page->object(), &model->object()}) each->layer = Layers::UI;

    EXPECT_THAT(At(0.9f, 0.9f), Shows(Blue));
    EXPECT_THAT(At(0, 0), Shows(Green)) << "a model in front of it stays";
    // Has to come before the page is moved, because world is painted again from then on.
    EXPECT_EQ(world->timesPainted, 0);
    View view;
    view.Gather(*front, 1);
    // The page is left, and the card behind it in the same view has been dropped.
    EXPECT_EQ(view.quads.size(), 1);

    // The page now ends at 0.9, so at 0.95 the half green card over the red one shows through as
    // 0.5, 0.5, 0.
    page->object().SetPosition({0, -0.1f, 1});
    EXPECT_THAT(At(0, 0.95f), Shows(Color{0.5f, 0.5f, 0})) << "it leaves a gap";
    page->object().SetPosition({0, 0, 1});
    page->brush.clip = Rect{0, 0, 1, 1};
    EXPECT_THAT(At(-0.9f, 0), Shows(Color{0.5f, 0.5f, 0})) << "it is clipped";
    // Assigning a new brush also removes the clip, so this case tests the adding alone.
    page->brush = {.additive = true};
    EXPECT_THAT(At(-0.9f, 0), Shows(Color{0.5f, 0.5f, 1})) << "it only adds light";
    page->brush = {};
    // A fifth of what lies behind comes through: 0.5 × 0.2 = 0.1 of red and green, beside 0.8 of
    // blue.
    page->color.a = 0.8f;
    EXPECT_THAT(At(-0.9f, 0), Shows(Color{0.1f, 0.1f, 0.8f})) << "it is a veil";
}

TEST_F(Drawing, AViewHasNearModelsFirstAndNoQuadThatShowsNothing) {
    // The ground is centred at 0 and stretches from −8 to 8, so sorting by centre or by nearest
    // point would put it first. It has to come last, where nearer models already hide parts of it.
    const Ref<MeshRenderer> ground = PutModel("{size: [1, 0.1, 16]}"), far = PutModel("{position: [0, 0, 5]}"),
                            near = PutModel("{position: [0, 0, 2]}");
    PutCard(Transparent, 0);
    // The clip begins at 2 while the card ends at 1, so nothing is left to draw.
    PutCard(Red, 0)->brush.clip = Rect{2, 0, 1, 1};
    View view;
    view.Gather(*camera, 1);
    std::vector<const Mesh*> order;
    for (const View::Models& models : view.solid) order.push_back(models.mesh);
    // Meshes can tell the models apart here because their solids differ; models with the same
    // solids would share one.
    EXPECT_THAT(order, testing::ElementsAre(near->mesh.get(), far->mesh.get(), ground->mesh.get()));
    EXPECT_THAT(view.quads, testing::IsEmpty());
}

TEST(DrawingTwice, GivesTheSameBytes) {
    auto draw = [] {
        // Both rounds must begin from the same state, or the particles and the clock would carry
        // on from the first.
        RestartSession();
        App::Get().screenSize = {90, 160};
        Window::OpenOffScreen();
        Object::Create("Camera")->Add<Camera>()->object().SetPosition({0.3f, 0.6f, -2});
        Templates::Load("Models/WindUpCar")->Instantiate();
        const auto stars =
            Node::Parse("components: {ParticleSystem: {burst: 14, speed: [1, 2], stamp: star}}", "Stars");
        Templates::Make("Stars", stars)->Instantiate();
        RunFrames(10);
        return Display::Get().CaptureScreen();
    };
    Image first = draw();
    EXPECT_TRUE(first == draw());
    // Two blank pictures would be equal as well, so this makes sure that something was drawn.
    EXPECT_NE(first.Get(0, 55), first.Get(25, 45));
}

// Each test is a process of its own only under ctest, so what is changed is put back.
struct Environment {
    // A null value removes the variable. The name is kept as a pointer, so it should be a literal
    // or something else that outlives this object.
    Environment(const char* name, const char* value) : name(name) {
        // Copied at once, because the text getenv points to may change with the next setenv. Left
        // empty, it tells the destructor that the variable did not exist.
        if (const char* old = getenv(name)) before = old;
        value ? setenv(name, value, true) : unsetenv(name);
    }
    ~Environment() { before ? setenv(name, before->c_str(), true) : unsetenv(name); }

    const char* name;
    std::optional<std::string> before;
};

TEST(Window, SaysSoWhenThereIsNoDisplay) {
    for (const char* display : {"", ":4711"}) {
        // All three have to be controlled, since SDL could otherwise pick the offscreen driver or
        // a Wayland desktop and open a window after all.
        Environment desktop[] = {{"SDL_VIDEODRIVER", nullptr}, {"WAYLAND_DISPLAY", nullptr}, {"DISPLAY", display}};
        EXPECT_THAT([] { Window::Open("Test"); },
                    testing::ThrowsMessage<Window::CannotOpen>(testing::HasSubstr("no display")));
    }
}

TEST(Window, TellsOfItsFirstFrameOnly) {
    // This SDL driver lets the real window code run on a machine without a display.
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    std::vector<std::string> events;
    EventLog::Get().onEvent.Add([&](const std::string& event) { events.push_back(event); });
    Window::Open("Test");
    EXPECT_THAT(events, testing::IsEmpty());
    RunFrames(3);
    EXPECT_THAT(events, testing::ElementsAre(Window::FirstFrameEvent));
}

TEST(Window, HandsOnWhatThePlayerDoes) {
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    Window::Open("Test");
    // Lets the events of opening the window pass before anyone listens.
    RunFrames();
    std::vector<bool> background;
    App::Get().onBackground.Add([&](bool isAway) { background.push_back(isAway); });

    SDL_Event events[] = {
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_SIZE_CHANGED, .data1 = 200, .data2 = 300}},
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}},
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}},
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}},
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}},
        {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_GAINED}},
        {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .state = SDL_PRESSED, .x = 29, .y = 6}},
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.sym = SDLK_SPACE}}},
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .repeat = 1, .keysym = {.sym = SDLK_ESCAPE}}},
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.scancode = SDL_SCANCODE_X, .sym = 0x447}}},
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.scancode = SDL_SCANCODE_Z, .sym = SDLK_y}}},
        {.type = SDL_QUIT},
    };
    // Puts them in SDL's queue together, so the next frame has to handle the whole list in order.
    SDL_PeepEvents(events, std::size(events), SDL_ADDEVENT, 0, 0);
    RunFrames();
    // The picture keeps to whole steps of 9 by 16. In a window of 200 by 300, 18 steps fit, which
    // makes 162 by 288 with bars of 19 at the sides and 6 above and below.
    EXPECT_EQ(App::Get().screenSize, glm::ivec2(162, 288));
    // The second RESTORED adds nothing, because the game was already back.
    EXPECT_EQ(background, std::vector({true, false, true, false}));
    // The click is at 29, 6 from the window's top left. Taking off the bars and aiming at the
    // middle of the pixel gives 10.5, 0.5, and counting from the bottom turns the height into
    // 287.5.
    EXPECT_EQ(Input::Pointer(), Vec2(10.5f, 287.5f));
    EXPECT_TRUE(Input::WentDown(Key::space));
    // This press was marked as a repeat of a held key.
    EXPECT_FALSE(Input::WentDown(Key::escape));
    // A key goes by its Latin letter if it has one and otherwise by its place on the keyboard, so
    // a Y on the Z key is not a Z.
    EXPECT_TRUE(Input::WentDown(Key::x)) << "the Cyrillic letter in its place";
    EXPECT_FALSE(Input::WentDown(Key::z)) << "a German Y";
    EXPECT_TRUE(App::Get().isQuitting);
}

TEST(Window, TakesALongGapBetweenTwoFramesForAnAbsence) {
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    Window::Open("Test");
    std::vector<bool> background;
    App::Get().onBackground.Add([&](bool isAway) { background.push_back(isAway); });
    RunFrames(2);
    EXPECT_THAT(background, testing::IsEmpty());
    // The next frame comes long after the last one on this clock, although no event told of it.
    // Both notices then arrive in that one frame, leaving before returning.
    Time::Use(std::make_unique<VirtualTime>(30));
    RunFrames();
    EXPECT_THAT(background, testing::ElementsAre(true, false));
}

TEST(Window, PastesAndComposesForATextField) {
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    Window::Open("Test");
    // SDL's clipboard needs its video part, so the window has to be open by now.
    SDL_SetClipboardText("쿠폰");
    SDL_Event events[] = {
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL}}},
        {.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.sym = SDLK_v}}},
        {.edit = {.type = SDL_TEXTEDITING, .text = "하"}},
    };
    RunFrames();
    EXPECT_FALSE(SDL_IsTextInputActive());
    // Even an empty rectangle counts as a text field, and text input starts with the next frame.
    Input::SetTextField(Rect{});
    RunFrames();
    EXPECT_TRUE(SDL_IsTextInputActive());

    // Queued after the frames above, which would have used the events up before there was a field.
    SDL_PeepEvents(events, std::size(events), SDL_ADDEVENT, 0, 0);
    RunFrames();
    std::vector<std::pair<InputEvent::Kind, std::string>> heard;
    for (const InputEvent& event : Input::Events()) heard.emplace_back(event.kind, event.text);
    // The V without Ctrl is missing here: a key press alone brings no text.
    EXPECT_EQ(heard, decltype(heard)({{InputEvent::Kind::text, "쿠폰"}, {InputEvent::Kind::composing, "하"}}));
}

TEST(Window, PassesOnEveryFingerButTheOneThatComesAsTheMouse) {
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    Window::Open("Test");
    RunFrames();
    const Uint32 window = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
    const auto finger = [&](Uint32 type, SDL_FingerID id) {
        return SDL_Event{.tfinger = {.type = type, .fingerId = id, .x = 0.5f, .y = 0.25f, .windowID = window}};
    };
    // Finger 7 is the first one down, so both its events are left to the mouse. Finger 0 joins it
    // and is passed on twice, down and up. When it comes down again it is alone and counts as the
    // mouse in its turn, which leaves two events.
    SDL_Event events[] = {finger(SDL_FINGERDOWN, 7), finger(SDL_FINGERDOWN, 0), finger(SDL_FINGERUP, 7),
                          finger(SDL_FINGERUP, 0), finger(SDL_FINGERDOWN, 0)};
    SDL_PeepEvents(events, std::size(events), SDL_ADDEVENT, 0, 0);
    RunFrames();
    ASSERT_EQ(Input::Events().size(), 2u);
    const InputEvent& lifted = Input::Events()[1];
    // SDL may number a real finger 0, but it must not arrive under that number.
    EXPECT_TRUE(lifted.kind == InputEvent::Kind::pointerUp && lifted.finger != 0);
    // SDL measures a finger's height from the top, so 0.25 there is 0.75 here.
    EXPECT_LT(glm::distance(lifted.position, Vec2(App::Get().screenSize) * Vec2(0.5f, 0.75f)), 1);
}

TEST(Window, ShowsTheScreenBetweenBarsWithOrWithoutSmoothEdges) {
    Environment unseen("SDL_VIDEODRIVER", "offscreen");
    App::Get().screenSize = {300, 320};
    Window::Open("Test");
    PutContent("templates/Slope.yaml", R"(
components: {Camera: {orthographic: true, near: -10, clear: color, background: FF0000}}
children:
  Lower:
    rotation: [0, 0, 10]
    components: {MeshRenderer: {material: {shader: unlit}, solids: [{size: 4, position: [0, -2, 0], color: 00FF00}]}}
)");
    Templates::Load("Slope")->Instantiate();

    // The last round checks that smoothing can be switched off again.
    for (const bool smooths : {false, true, false}) {
        Display::Get().smoothsInSoftware = smooths;
        RunFrames();
        Image shown(300, 320);
        glReadPixels(0, 0, 300, 320, GL_RGBA, GL_UNSIGNED_BYTE, shown.pixels().data());
        // A height of 320 gives a picture 180 wide, so each bar is 60 wide. Columns 59 and 240 are
        // the last of the bars, 60 and 239 the first and last of the picture.
        for (const int x : {0, 59, 240, 299}) EXPECT_THAT(shown.Get(x, 0), Shows(Color{0.11f, 0.12f, 0.29f})) << x;
        EXPECT_THAT(shown.Get(60, 0), Shows(Green));
        EXPECT_THAT(shown.Get(239, 319), Shows(Red));
        // Just a blend along the slanted edge has both red and green above 60. The bars stay near
        // 30 in both, and the two areas are pure.
        const bool isSmooth =
            std::ranges::any_of(shown.pixels(), [](Pixel each) { return each.r > 60 && each.g > 60; });
        // Without software drawing the edges are smooth whatever the switch says.
        EXPECT_EQ(isSmooth, smooths || !Display::Get().drawsInSoftware());
    }
}

}  // namespace
