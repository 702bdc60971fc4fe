// Stands for a phone's video player. The desktop decodes no film: this keeps the player's state and shows the layout's
// own moving picture while it plays.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class VideoPlayer : public Component {
public:
    void Play() { SetPlaying(true); }
    void Pause() { SetPlaying(false); }
    bool isPlaying() const { return isPlaying_; }

    static void Describe(auto& d) { d.Field("film", &VideoPlayer::film); }

    std::string url;  // a file in the writable folder
    Ref<Object> film;

private:
    void SetPlaying(bool playing) {
        isPlaying_ = playing;
        if (film) film->SetActive(playing);
    }

    bool isPlaying_ = false;
};
