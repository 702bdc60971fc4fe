#include "engine/audio/SoundClip.h"

#include "engine/assets/Package.h"
#include "engine/base/Log.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

#include <array>

namespace engine {
namespace {

constexpr auto ChecksumSteps = [] {
    std::array<std::uint32_t, 256> steps{};
    for (std::uint32_t byte = 0; byte < steps.size(); ++byte) {
        std::uint32_t& sum = steps[byte] = byte << 24;
        for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31 ? 0x04C11DB7 : 0);
    }
    return steps;
}();

// An Ogg file is a row of pages with checksums. The decoder does not look at those, and damage can make it hang.
bool ArePagesWhole(std::string_view file) {
    constexpr size_t checksumAt = 22, headerSize = 27;  // the header ends with the count of the lengths that follow
    auto byte = [&](size_t at) -> std::uint32_t { return at < file.size() ? std::uint8_t(file[at]) : 0; };
    while (file.starts_with("OggS")) {
        size_t size = headerSize;
        for (size_t i = 0; i < byte(headerSize - 1); ++i) size += 1 + byte(headerSize + i);
        std::uint32_t written = 0, sum = 0;
        for (size_t at = 0; at < size; ++at) {
            bool isChecksum = at >= checksumAt && at < checksumAt + 4;
            if (isChecksum) written |= byte(at) << 8 * (at - checksumAt);
            sum = sum << 8 ^ ChecksumSteps[sum >> 24 ^ (isChecksum ? 0 : byte(at))];
        }
        if (size > file.size() || sum != written) return false;
        file.remove_prefix(size);
    }
    return file.empty();
}

std::shared_ptr<SoundClip> LoadOrComplain(const std::string& name, auto complain) {
    return Package::Cached<SoundClip>(name, [&] {
        std::optional<std::string> bytes = Package::Read("sounds/" + name + ".ogg");
        auto clip = std::make_shared<SoundClip>(SoundClip{name});
        if (bytes && ArePagesWhole(*bytes)) clip->bytes = std::move(*bytes);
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
