// One racer in the list of places: a face, and the place that it slides to.
#pragma once

#include "engine/ui/Label.h"
#include "ui/widgets/ProfilePictureSetter.h"

class DUser;

class ItemGhostUserRankTag : public Component {
public:
    void Init(const DUser& user);
    /// The first time, and whenever the place has changed, it sets off for it.
    void SetRank(int newRank);
    void ToggleFrame(bool on) { sprFrame->SetActive(on); }

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("pictureSetter", &ItemGhostUserRankTag::pictureSetter);
        d.Field("sprFrame", &ItemGhostUserRankTag::sprFrame);
        d.Field("lblRank", &ItemGhostUserRankTag::lblRank);
    }

    Ref<ProfilePictureSetter> pictureSetter;
    Ref<Object> sprFrame;  // round the player's own, or the one that the camera follows
    Ref<engine::Label> lblRank;

    int rank = -1;       // from 1; -1 before the first
    float elapsed = 0;   // seconds of the slide
    float duration = 0;  // 0 while it rests

private:
    void MoveTo(float x);
    void Arrive();

    float from_ = 0, way_ = 0;
};
