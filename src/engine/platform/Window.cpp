#include "engine/platform/Window.h"

#include "engine/base/EventLog.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/gl/Renderer.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <fmt/core.h>

#ifdef __SANITIZE_ADDRESS__
// The graphics driver keeps a few bytes for good. Were it unloaded with its last window, they would count as a leak.
extern "C" int dlclose(void*) noexcept {
    return 0;
}

// SDL's talk with the desktop leaves a buffer behind when there is no desktop.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1.so\n";
}

// The sanitizer guesses the size of the driver's thread-local data from its address, and now and then so wrongly that
// the search for leaks crashes.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}
#endif

namespace engine::Window {
namespace {

constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_SPACE, Key::space},
    {SDLK_RETURN, Key::enter},
    {SDLK_KP_ENTER, Key::enter},
    {SDLK_ESCAPE, Key::escape},
    {SDLK_BACKSPACE, Key::backspace},
    {SDLK_LSHIFT, Key::shift},
    {SDLK_RSHIFT, Key::shift},
    {SDLK_LEFT, Key::left},
    {SDLK_RIGHT, Key::right},
    {SDLK_UP, Key::up},
    {SDLK_DOWN, Key::down},
    {SDLK_x, Key::x},
    {SDLK_z, Key::z},
    {SDLK_1, Key::digit1},
    {SDLK_2, Key::digit2},
};

void PostKey(const SDL_KeyboardEvent& event) {
    auto row = std::ranges::find(Keys, event.keysym.sym, &std::pair<SDL_Keycode, Key>::first);
    if (row == std::end(Keys) || (event.repeat && row->second != Key::backspace)) return;
    Input::Post({event.state == SDL_PRESSED ? InputEvent::Kind::keyDown : InputEvent::Kind::keyUp, row->second});
}

Vec2 FromLowerLeft(int x, int y) {
    return {x + 0.5f, App::Get().screenSize.y - y - 0.5f};
}

void PostInput(const SDL_Event& event) {
    using enum InputEvent::Kind;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: return PostKey(event.key);
        case SDL_TEXTINPUT: return Input::Post({.kind = text, .text = event.text.text});
        case SDL_MOUSEMOTION:
            return Input::Post({.kind = pointerMove, .position = FromLowerLeft(event.motion.x, event.motion.y)});
        case SDL_MOUSEWHEEL:
            return Input::Post({.kind = wheel,
                                .position = FromLowerLeft(event.wheel.mouseX, event.wheel.mouseY),
                                .wheel = event.wheel.preciseY});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return Input::Post({.kind = event.button.state == SDL_PRESSED ? pointerDown : pointerUp,
                                .position = FromLowerLeft(event.button.x, event.button.y)});
    }
}

[[noreturn]] void Fail(std::string_view what) {
    throw CannotOpen(fmt::format("{} ({}).", what, SDL_GetError()));
}

// Left to itself, SDL would quietly take a driver that shows nothing when there is no desktop.
std::string DesktopDrivers() {
    auto isSet = [](const char* name) { return SDL_getenv(name) && *SDL_getenv(name); };
    if (isSet("SDL_VIDEODRIVER")) return SDL_getenv("SDL_VIDEODRIVER");
    if (isSet("WAYLAND_DISPLAY")) return "x11,wayland";
    if (isSet("DISPLAY")) return "x11";
    throw CannotOpen("There is no display to open a window on.");
}

struct Video {
    explicit Video(const std::string& drivers) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, drivers.c_str(), SDL_HINT_OVERRIDE);
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display to open a window on");
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

class OffScreenDisplay : public Display {
public:
    OffScreenDisplay() : OffScreenDisplay("offscreen", "", {1, 1}) {}

    Image Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size) override {
        if (size.x <= 0 || size.y <= 0) return {};
        return renderer_->Photograph(cameras, size);
    }

protected:
    OffScreenDisplay(const std::string& drivers, const std::string& title, glm::ivec2 size) : video_(drivers) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        for (SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
            SDL_GL_SetAttribute(channel, 8);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                       SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE));
        if (window_) context_.reset(SDL_GL_CreateContext(window_.get()));
        if (!context_) Fail("The game needs OpenGL 3.3, which this machine does not offer");
        renderer_.emplace();
    }

    Video video_;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_{nullptr, SDL_DestroyWindow};
    std::unique_ptr<void, void (*)(void*)> context_{nullptr, SDL_GL_DeleteContext};
    std::optional<gl::Renderer> renderer_;
};

class WindowDisplay : public OffScreenDisplay {
public:
    explicit WindowDisplay(const std::string& title)
        : OffScreenDisplay(DesktopDrivers(), title, App::Get().screenSize) {
        SDL_SetWindowMinimumSize(window_.get(), 135, 240);
        SDL_GL_SetSwapInterval(0);  // the clock paces the frames
    }

    void PollEvents() override {
        App& app = App::Get();
        for (SDL_Event event; SDL_PollEvent(&event);) {
            if (event.type == SDL_QUIT) app.Quit();
            if (event.type == SDL_WINDOWEVENT) Follow(event.window);
            PostInput(event);
        }
        app.keepsScreenAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    void ShowFrame() override {
        if (isInBackground_) return;
        renderer_->DrawToWindow(Camera::All(), App::Get().screenSize);
        SDL_GL_SwapWindow(window_.get());
        if (std::exchange(hasShown_, true)) return;
        glFinish();  // the driver may still be drawing
        EventLog::Note(FirstFrameEvent);
    }

private:
    void Follow(const SDL_WindowEvent& event) {
        switch (event.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: App::Get().screenSize = {event.data1, event.data2}; break;
            case SDL_WINDOWEVENT_MINIMIZED: SetInBackground(true); break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED: SetInBackground(false); break;
        }
    }

    void SetInBackground(bool isAway) {
        if (std::exchange(isInBackground_, isAway) != isAway) App::Get().onBackground.Notify(isAway);
    }

    bool hasShown_ = false;
    bool isInBackground_ = false;
};

}  // namespace

void Open(const std::string& title) {
    Display::Use(std::make_unique<WindowDisplay>(title));
}

void OpenOffScreen() {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // SDL would turn an interrupt into an event that nobody reads
    Display::Use(std::make_unique<OffScreenDisplay>());
}

}  // namespace engine::Window
