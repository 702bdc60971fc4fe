// The ears of the project: every packaged sound is decoded and measured.
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/audio/AudioSource.h"
#include "support/Testing.h"

#include <cmath>
#include <numbers>
#include <numeric>

using namespace engine;

namespace {

using Samples = std::vector<float>;  // left and right in turn

Samples Decode(const SoundClip& clip) {
    std::vector<short> room(2 * static_cast<size_t>(clip.length * SampleRate + 100));
    Samples samples;
    SoundDecoder decoder(clip);
    for (short sample : decoder.Read(room)) samples.push_back(sample / 32768.f);
    return samples;
}

float Peak(std::span<const float> samples) {
    return std::accumulate(samples.begin(), samples.end(), 0.f,
                           [](float a, float b) { return std::max(a, std::abs(b)); });
}

/// In dB below full scale, of the loudest stretch of that many seconds.
double Loudness(std::span<const float> samples, double seconds) {
    const auto window = static_cast<size_t>(2 * seconds * SampleRate);
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        sum += samples[i] * samples[i] - (i < window ? 0 : samples[i - window] * samples[i - window]);
        loudest = std::max(loudest, sum);
    }
    return 10 * std::log10(loudest / window);
}

/// As the ear weighs it: what is low is hardly heard, and 1,000 Hz stays as it is.
Samples AsHeard(Samples samples) {
    for (float& sample : samples) sample *= 1.26f;
    for (float frequency : {108.f, 738.f}) {
        const float keep = std::exp(-2 * std::numbers::pi_v<float> * frequency / SampleRate);
        for (size_t side : {0, 1}) {
            float before = 0, low = 0;
            for (size_t i = side; i < samples.size(); i += 2) {
                low = keep * (low + samples[i] - before);
                before = samples[i];
                samples[i] = low;
            }
        }
    }
    return samples;
}

/// A click is a kink in the wave. This is the sharpest among these samples, when the sound goes round and round.
float SharpestKink(const Samples& samples, int from, int to) {
    const int size = static_cast<int>(samples.size());
    const auto at = [&](int i) { return samples[(i + size) % size]; };
    float sharpest = 0;
    for (int i = from; i < to; ++i) sharpest = std::max(sharpest, std::abs(at(i - 2) - 2 * at(i) + at(i + 2)));
    return sharpest;
}

struct Heard {
    float volume = 1;
    bool isBackground = false;
    bool loops = false;
};

Heard HowItIsPlayed(const std::string& name) {
    if (name == "GridVamp") return {.volume = 0.75, .isBackground = true, .loops = true};
    if (!name.starts_with("BGM_") && !name.starts_with("AS_"))
        return {.loops = name.starts_with("Using") || name == "Pause" || name == "PumpkinRuns"};
    auto source = Templates::Find("Sound/" + name.substr(0, name.find('_')) + "/" + name)->Get<AudioSource>();
    return {source->volume, true, source->loop};
}

TEST(SoundFiles, NoneClipsOrClicksAndAllKeepTheirLevels) {
    std::map<double, std::string> effects, backgrounds;  // by loudness
    for (const std::string& file : Package::List("sounds/")) {
        const std::string name = std::filesystem::path(file).stem();
        SCOPED_TRACE(name);
        const auto clip = SoundClip::Load(name);
        const Samples samples = Decode(*clip);
        const Heard heard = HowItIsPlayed(name);
        ASSERT_GT(clip->length, 0.02f);
        EXPECT_LT(Peak(samples), 0.95f);

        if (heard.loops) {
            constexpr int near = 2 * SampleRate / 20;
            const float usual = std::max(SharpestKink(samples, -near, -4), SharpestKink(samples, 4, near));
            EXPECT_LT(SharpestKink(samples, -4, 4), std::max(1.5f * usual, 0.01f)) << "a click at the seam";
        } else {
            EXPECT_LT(Peak(std::span(samples).first(4)), 0.03f) << "it begins with a click";
            EXPECT_LT(Peak(std::span(samples).last(40)), 0.01f) << "it is cut off";
        }

        if (heard.isBackground) {
            backgrounds[Loudness(samples, clip->length) + 20 * std::log10(heard.volume)] = name;
        } else {
            effects[Loudness(AsHeard(samples), 0.1)] = name;
        }
    }
    ASSERT_FALSE(effects.empty() || backgrounds.empty());
    const auto [quietest, loudest, music] = std::tuple(*effects.begin(), *effects.rbegin(), *backgrounds.rbegin());
    EXPECT_LT(loudest.first - quietest.first, 6) << loudest.second << " against " << quietest.second;
    EXPECT_GT(quietest.first - music.first, 8) << music.second << " against " << quietest.second;
    EXPECT_LT(quietest.first - music.first, 10) << "the music is lost";
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(SoundFiles, TunesAreWholePiecesAndGoRoundWithoutAPause) {
    for (const std::string& file : Package::List("sounds/")) {
        const std::string name = std::filesystem::path(file).stem();
        if (!name.starts_with("BGM_")) continue;
        SCOPED_TRACE(name);
        const auto clip = SoundClip::Load(name);
        EXPECT_GE(clip->length, 45);
        if (!HowItIsPlayed(name).loops) continue;

        // A tune that lacks its `% loop` dies away before it begins again.
        const Samples samples = Decode(*clip);
        const double usual = Loudness(std::span(samples).first(2 * 8 * SampleRate), 8);
        EXPECT_GT(Loudness(std::span(samples).last(2 * SampleRate), 1), usual - 12);
        EXPECT_NEAR(Loudness(std::span(samples).first(2 * SampleRate), 1), usual, 6);
    }
}

TEST(SoundFiles, ALoopEndsOnItsLastBarLineInEveryMetre) {
    const std::tuple<const char*, int, double> tunes[] = {
        {"BGM_Farm", 36 * 4, 135}, {"BGM_Sky", 48 * 3, 156}, {"BGM_Harbour", 40 * 2, 105}, {"BGM_Result", 24 * 4, 120}};
    for (const auto& [name, beats, tempo] : tunes)
        EXPECT_NEAR(SoundClip::Load(name)->length, beats * 60 / tempo, 0.001) << name;
}

}  // namespace
