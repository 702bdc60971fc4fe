#include "engine/render/gl/Shaders.h"

#include "engine/base/Log.h"
#include "engine/render/Font.h"

#include <epoxy/gl.h>

namespace engine::gl {
namespace {

// Light is worked out at the vertices: without a graphics card that is much cheaper, and on round toys it looks alike.
constexpr const char* ModelVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec3 normal;
layout(location = 4) in mat4 pose;
uniform mat4 worldToClip;
uniform vec4 toSun, halfway, sunlight, ambient, tint, fogPlane;
uniform vec4 look;  // how unlit, how grey, how white; w is -1 for a mirrored pose
out vec4 shade;
#if !OPAQUE
out float fog;
#endif
out vec2 at;

const vec3 FromSky = vec3(1.28, 1.36, 1.56), FromGround = vec3(1.3, 1.16, 1.34), FromSun = vec3(0.43, 0.39, 0.28);

void main() {
    vec4 world = pose * vec4(position, 1);
    gl_Position = worldToClip * world;
    at = uv;

    vec3 x = pose[0].xyz, y = pose[1].xyz, z = pose[2].xyz;
    vec3 facing = normalize(mat3(cross(y, z), cross(z, x), cross(x, y)) * normal) * look.w;
    float sunny = clamp(dot(facing, toSun.xyz) * 0.75 + 0.25, 0.0, 1.0);  // reaches a little round the side
    vec3 light = ambient.rgb * mix(FromGround, FromSky, facing.y * 0.5 + 0.5) + sunlight.rgb * FromSun * sunny;
    float gloss = pow(max(dot(facing, halfway.xyz), 0.001), 40.0) * 0.12;

    vec3 paint = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.55, 0.15))), look.y);
    paint *= mix(paint, vec3(1), max(0.8 + 0.2 * sunny, look.x));  // shade deepens a colour instead of dulling it
    vec3 lit = mix(paint * light + sunlight.rgb * gloss, paint, look.x);
    shade.rgb = mix(lit * tint.rgb, vec3(1), look.z);
#if OPAQUE
    shade.a = dot(fogPlane, world);
#else
    shade.a = color.a * tint.a;
    fog = dot(fogPlane, world);
#endif
})";

// Most models are opaque. Their fog takes the place of their alpha, because in software every triangle pays for each
// vector that it hands on.
constexpr const char* ModelFragmentShader = R"(
uniform vec4 fogColor;
uniform sampler2D picture;
in vec4 shade;
#if !OPAQUE
in float fog;
#endif
in vec2 at;
out vec4 pixel;

void main() {
#if OPAQUE
    pixel = vec4(mix(shade.rgb, fogColor.rgb, clamp(shade.a, 0.0, 1.0)), 1);
#else
    pixel = vec4(shade.rgb * shade.a, shade.a);
#if TEXTURED
    pixel *= texture(picture, at);
#endif
    pixel = mix(pixel, fogColor * pixel.a, clamp(fog, 0.0, 1.0));
#endif
})";

constexpr const char* FlatVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 worldToClip;
out vec4 shade;
out vec2 at;

void main() {
    gl_Position = worldToClip * vec4(position, 1);
    shade = vec4(color.rgb, 1) * clamp(color.a, 0.0, 1.0);
    at = uv;
})";

// In software, reading a texture costs four times as much as all the rest of a pixel. So plain colour has a program of
// its own.
constexpr const char* FlatFragmentShader = R"(
uniform vec4 style;      // a text's growth and blur in ems; w is 0 to add light and 1 to cover
uniform vec4 emsPerUv;
uniform sampler2D picture;
in vec4 shade;
in vec2 at;
out vec4 pixel;

void main() {
    pixel = shade;
#if TEXTURED
    pixel *= texture(picture, at);
#elif TEXT
    float field = texture(picture, at).r;
    float inside = (field - 0.5) * 2.0 * REACH + style.x;
    vec4 change = vec4(dFdx(at), dFdy(at)) * emsPerUv.xyxy;
    float edge = sqrt(dot(change, change) * 0.5) + style.y + 1e-5;
    pixel *= clamp(inside / edge + 0.5, 0.0, 1.0) * min(field * 16.0, 1.0);  // ends where the field ends
#endif
    pixel.a *= style.w;
})";

// One triangle that covers the target.
constexpr const char* ResolveVertexShader = R"(
uniform vec4 size;  // of the samples' picture
out vec2 at;

void main() {
    vec2 corner = vec2(gl_VertexID == 1, gl_VertexID == 2) * 2.0;
    gl_Position = vec4(corner * 2.0 - 1.0, 0, 1);
    at = corner * size.xy;
})";

constexpr const char* ResolveFragmentShader = R"(
uniform sampler2DMS picture;
in vec2 at;
out vec4 pixel;

void main() {
    vec4 sum = vec4(0);
    for (int i = 0; i < SAMPLES; ++i) sum += texelFetch(picture, ivec2(at), i);
    pixel = sum / SAMPLES;
})";

// Counting how much of a ring round the pixel is covered gives the rim a soft edge.
constexpr const char* CopyFragmentShader = R"(
uniform sampler2D picture;
uniform vec4 tint;
uniform vec4 rim;  // its width in uv; w is 0 for a plain copy
in vec2 at;
out vec4 pixel;

float Covered(vec2 point) {
    return step(0.01, dot(textureLod(picture, point, 0.0).rgb, vec3(1)));
}

void main() {
    pixel = texture(picture, at);
    if (rim.w == 0.0) return;
    float around = 0.0;
    for (int i = 0; i < 16; ++i) around += Covered(at + rim.xy * vec2(cos(i * 0.3927), sin(i * 0.3927)));
    pixel = vec4(tint.rgb, 1) * tint.a * min(around / 2.0, 1.0) * (1.0 - Covered(at));
})";

std::pair<const char*, const char*> SourcesOf(Shaders::Program which) {
    using enum Shaders::Program;
    if (which == opaqueModel || which == model || which == texturedModel)
        return {ModelVertexShader, ModelFragmentShader};
    if (which == resolve) return {ResolveVertexShader, ResolveFragmentShader};
    if (which == copy) return {ResolveVertexShader, CopyFragmentShader};
    return {FlatVertexShader, FlatFragmentShader};
}

GLuint Attach(GLuint program, GLenum stage, const std::string& source) {
    GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    glDeleteShader(shader);  // takes effect once it is detached
    return shader;
}

GLuint Compile(Shaders::Program which) {
    using enum Shaders::Program;
    auto [vertex, fragment] = SourcesOf(which);
    std::string head = fmt::format(
        "#version 330 core\n#define OPAQUE {:d}\n#define TEXTURED {:d}\n#define TEXT {:d}\n#define REACH {}\n"
        "#define SAMPLES {}\n",
        which == opaqueModel, which == texturedModel || which == picture, which == text, Font::Reach, Samples);
    GLuint program = glCreateProgram();
    const GLuint shaders[] = {Attach(program, GL_VERTEX_SHADER, head + vertex),
                              Attach(program, GL_FRAGMENT_SHADER, head + fragment)};
    glLinkProgram(program);
    for (GLuint shader : shaders) glDetachShader(program, shader);  // or the driver keeps what it made of the source

    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char reason[512] = "";
        glGetProgramInfoLog(program, sizeof reason, nullptr, reason);
        Log::Error("the graphics driver refuses a shader: {}", reason);
    }
    return program;
}

}  // namespace

// All at once, so that the compiler can go before the game loads: a software driver's holds 7 MB. Only command
// lists copy, and few programs have any.
Shaders::Shaders() {
    using enum Program;
    for (Program each : {opaqueModel, model, texturedModel, plain, picture, text, resolve})
        programs_[each].id = Compile(each);
    if (epoxy_has_gl_extension("GL_ARB_ES2_compatibility")) glReleaseShaderCompiler();
}

void Shaders::Use(Program program) {
    Compiled& compiled = programs_[program];
    if (&compiled == inUse_) return;
    if (!compiled.id) compiled.id = Compile(program);
    glUseProgram(compiled.id);
    inUse_ = &compiled;
}

void Shaders::Set(const char* name, Vec4 value) {
    glUniform4fv(Locate(name), 1, &value.x);
}

void Shaders::Set(const char* name, const Mat4& value) {
    glUniformMatrix4fv(Locate(name), 1, false, &value[0].x);
}

int Shaders::Locate(const char* name) {
    auto [entry, isNew] = inUse_->uniforms.try_emplace(name);
    if (isNew) entry->second = glGetUniformLocation(inUse_->id, name);
    return entry->second;
}

}  // namespace engine::gl
