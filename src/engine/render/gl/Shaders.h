// The few programs that draw everything. All put out premultiplied alpha.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <map>
#include <string_view>

namespace engine::gl {

/// Where the programs look for the parts of a vertex. A pose takes four places.
enum Attribute { PositionAttribute, UvAttribute, ColorAttribute, NormalAttribute, PoseAttribute };

/// For each pixel. In software a frame takes about twice as long as with one.
inline constexpr int Samples = 4;

class Shaders {
public:
    enum class Program { opaqueModel, model, texturedModel, plain, picture, text, resolve, copy };

    Shaders();

    void Use(Program program);

    // Uniforms of the program in use.
    void Set(const char* name, Vec4 value);
    void Set(const char* name, Color value) { Set(name, Vec4(value.r, value.g, value.b, value.a)); }
    void Set(const char* name, const Mat4& value);

private:
    struct Compiled {
        unsigned id = 0;
        std::map<std::string_view, int> uniforms;
    };

    int Locate(const char* name);

    std::map<Program, Compiled> programs_;
    Compiled* inUse_ = nullptr;
};

}  // namespace engine::gl
