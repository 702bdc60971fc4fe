// A sound from the package: "Coin" is made from content/sounds/Coin.sox or Coin.abc. It stays compressed in memory, and
// is decoded piece by piece while it plays.
#pragma once

#include "engine/assets/Node.h"

#include <memory>
#include <span>
#include <string>

struct stb_vorbis;

namespace engine {

inline constexpr int SampleRate = 44100;

struct SoundClip {
    /// One that is missing or damaged is named in the log, once, and has no length.
    static std::shared_ptr<SoundClip> Load(const std::string& name);
    static std::shared_ptr<SoundClip> FromNode(const Node& node);

    std::string name;
    float length = 0;  // seconds
    std::string bytes;
};

/// Reads a clip that outlives it.
class SoundDecoder {
public:
    explicit SoundDecoder(const SoundClip& clip);

    /// 0 when the bytes are no sound that we can play.
    float Length();
    void Seek(float seconds);
    /// Left and right in turn. Gives the part of `samples` that it has filled, which is less only at the end.
    std::span<short> Read(std::span<short> samples);

private:
    std::unique_ptr<stb_vorbis, void (*)(stb_vorbis*)> stream_;
};

}  // namespace engine
