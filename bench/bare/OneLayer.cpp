// The least that a game can do: a bare window that draws one texture over all of itself, as often as its one argument
// says. It is a program of its own, so that none of our code or libraries count towards its memory.
#include "../tools/Pace.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <cstdint>
#include <cstdlib>
#include <numeric>
#include <vector>

namespace {

constexpr int Width = 540, Height = 960;

// Makes one triangle from the vertex numbers alone, without a buffer. Its corners are (-1, -1),
// (3, -1) and (-1, 3), so it covers the whole window, across which `at` runs from 0 to 1.
constexpr const char* VertexShader = R"(#version 330 core
out vec2 at;
void main() {
    at = vec2(gl_VertexID == 1, gl_VertexID == 2) * 2.0;
    gl_Position = vec4(at * 2.0 - 1.0, 0, 1);
})";

// `picture` is never set and so stays 0, the texture unit to which BindTexture binds.
constexpr const char* FragmentShader = R"(#version 330 core
uniform sampler2D picture;
in vec2 at;
out vec4 pixel;
void main() { pixel = texture(picture, at); })";

void UseProgram() {
    const GLuint program = glCreateProgram();
    for (auto [stage, source] : {std::pair(GL_VERTEX_SHADER, VertexShader), {GL_FRAGMENT_SHADER, FragmentShader}}) {
        const GLuint shader = glCreateShader(stage);
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    glLinkProgram(program);
    glUseProgram(program);
}

void BindTexture() {
    std::vector<std::uint32_t> pixels(Width * Height);
    // Counts up by one a pixel, so no two are alike. The 518,400 steps never reach the top byte,
    // which stays 0xFF.
    std::iota(pixels.begin(), pixels.end(), 0xFF000000);
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width, Height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // The default filter wants mipmaps; with only level 0 loaded, the texture would be incomplete
    // and not be sampled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
}

}  // namespace

int main(int argc, char** argv) {
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    for (SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_Window* window = SDL_CreateWindow("One layer", 0, 0, Width, Height, SDL_WINDOW_OPENGL);
    if (!window || !SDL_GL_CreateContext(window)) {
        std::puts(SDL_GetError());
        return 1;
    }
    // Otherwise the swap could wait for the display, and the pace would be that of its refresh.
    SDL_GL_SetSwapInterval(0);

    GLuint layout = 0;
    // A core profile draws nothing without a bound vertex array, even when no attribute is read.
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    UseProgram();
    BindTexture();
    const auto showFrame = [window] {
        SDL_PumpEvents();
        glDrawArrays(GL_TRIANGLES, 0, 3);
        SDL_GL_SwapWindow(window);
        // Waits until the drawing is done, so that the time covers it and not merely the queueing
        // of commands.
        glFinish();
    };
    Pace::Of(argc > 1 ? std::atoi(argv[1]) : 600, showFrame).Print();
    SDL_Quit();
}
