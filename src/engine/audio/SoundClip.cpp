#include "engine/audio/SoundClip.h"

#include "engine/assets/Package.h"
#include "engine/base/Log.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

namespace engine {
namespace {

std::shared_ptr<SoundClip> LoadOrComplain(const std::string& name, auto complain) {
    return Package::Cached<SoundClip>(name, [&] {
        std::optional<std::string> bytes = Package::Read("sounds/" + name + ".ogg");
        auto clip = std::make_shared<SoundClip>(SoundClip{name, 0, bytes.value_or("")});
        clip->length = SoundDecoder(*clip).Length();
        if (clip->length == 0) complain(fmt::format("the sound '{}' is {}", name, bytes ? "damaged" : "missing"));
        return clip;
    });
}

}  // namespace

std::shared_ptr<SoundClip> SoundClip::Load(const std::string& name) {
    return LoadOrComplain(name, [](const std::string& line) { Log::Error("{}", line); });
}

std::shared_ptr<SoundClip> SoundClip::FromNode(const Node& node) {
    return LoadOrComplain(node.AsText(), [&](const std::string& line) { node.Report(line); });
}

SoundDecoder::SoundDecoder(const SoundClip& clip)
    : stream_(stb_vorbis_open_memory(reinterpret_cast<const unsigned char*>(clip.bytes.data()),
                                     static_cast<int>(clip.bytes.size()), nullptr, nullptr),
              stb_vorbis_close) {}

float SoundDecoder::Length() {
    if (!stream_ || stb_vorbis_get_info(stream_.get()).sample_rate != SampleRate) return 0;
    return stb_vorbis_stream_length_in_seconds(stream_.get());
}

void SoundDecoder::Seek(float seconds) {
    if (!stream_) return;
    auto sample = static_cast<unsigned>(seconds * SampleRate);
    sample == 0 ? stb_vorbis_seek_start(stream_.get()) : stb_vorbis_seek(stream_.get(), sample);
}

std::span<short> SoundDecoder::Read(std::span<short> samples) {
    if (!stream_) return {};
    int count = static_cast<int>(samples.size());
    return samples.first(2 * stb_vorbis_get_samples_short_interleaved(stream_.get(), 2, samples.data(), count));
}

}  // namespace engine
