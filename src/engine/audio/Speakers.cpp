#include "engine/audio/Speakers.h"

#include "engine/audio/Mixer.h"
#include "engine/base/Log.h"

#include <SDL.h>

#include <atomic>

namespace engine {
namespace {

class Speakers : public Mixer {
public:
    ~Speakers() override {
        if (opener_) SDL_WaitThread(opener_, nullptr);
        if (device_ != 0) SDL_CloseAudioDevice(device_);
        if (started_) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void Play(Id voice, std::shared_ptr<const SoundClip> clip, float from, bool loop, float gain) override {
        auto open = [](void* self) {
            static_cast<Speakers*>(self)->Open();
            return 0;
        };
        if (!opener_) opener_ = SDL_CreateThread(open, "speakers", this);
        if (!failed_) Mixer::Play(voice, std::move(clip), from, loop, gain);
    }

private:
    void Open() {
        SDL_AudioSpec wanted{.freq = SampleRate, .format = AUDIO_F32SYS, .channels = 2, .samples = 512};
        wanted.userdata = this;
        wanted.callback = [](void* self, Uint8* bytes, int size) {
            static_cast<Speakers*>(self)->Mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
        };

        started_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
        // Asked to open a device that is not there, the system's library fills the terminal with complaints.
        if (started_ && SDL_GetNumAudioDevices(0) == 0) {
            SDL_SetError("no device");
        } else if (started_) {
            device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        }

        failed_ = device_ == 0;
        if (failed_) return Log::Warn("playing without sound: {}", SDL_GetError());
        SDL_PauseAudioDevice(device_, 0);
    }

    SDL_Thread* opener_ = nullptr;  // one of the library's own, since it keeps data for each thread
    bool started_ = false;
    SDL_AudioDeviceID device_ = 0;
    std::atomic<bool> failed_ = false;
};

}  // namespace

std::unique_ptr<AudioBackend> MakeSpeakers() {
    return std::make_unique<Speakers>();
}

}  // namespace engine
