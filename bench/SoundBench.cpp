/*
 * Times the loading of the lobby's music against a sixtieth of a second, and its size in memory
 * against that of the decoded sound.
 */
#include "Bench.h"
#include "engine/assets/Package.h"
#include "engine/audio/Mixer.h"

void BenchSound() {
    constexpr double frame = 1 / 60.0;
    std::shared_ptr<engine::SoundClip> music;
    const double loading = SecondsPerCall([&] {
        // With the cache left full, later calls could be served from it without loading.
        engine::PerSession<engine::Package::Cache<engine::SoundClip>>().clear();
        music = engine::SoundClip::Load("BGM_Lobby");
    });
    Report("loading the lobby's music, beside one frame", loading / frame, "×", "below 0.5");

    const double decodedBytes = music->length * engine::SampleRate * 2 * sizeof(short);
    Report("its memory, beside the decoded sound", music->bytes.size() / decodedBytes, "×");
}
