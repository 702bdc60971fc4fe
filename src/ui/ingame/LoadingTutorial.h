// A tip of the loading screen: its text, and a little scene that is held still at its best moment.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/ParticleSystem.h"

#include <string>
#include <vector>

// Holds the key of a tip's text and two lists of things to freeze, all of them named to the engine
// in Describe. When the component is created, UpdateState goes through both lists once; GetTip
// looks the text up anew at each call.
class LoadingTutorial : public Component {
public:
    struct AniPause {
        static void Describe(auto& d) {
            d.Field("anim", &AniPause::anim);
            d.Field("name", &AniPause::name);
            d.Field("frame", &AniPause::frame);
        }

        Ref<engine::ClipPlayer> anim;
        std::string name;
        // Counted at the clip's own frame rate, so the same number means another moment in a clip
        // with another rate.
        int frame = 0;
    };

    struct EffectPause {
        static void Describe(auto& d) {
            d.Field("particle", &EffectPause::particle);
            d.Field("time", &EffectPause::time);
        }

        Ref<engine::ParticleSystem> particle;
        float time = 0;  // seconds
    };

    std::string GetTip() const;
    void UpdateState();

    void OnCreated() override { UpdateState(); }

    static void Describe(auto& d) {
        d.Field("_tipID", &LoadingTutorial::_tipID);
        d.Field("aniPauseList", &LoadingTutorial::aniPauseList);
        d.Field("effectPauseList", &LoadingTutorial::effectPauseList);
    }

    std::string _tipID;
    std::vector<AniPause> aniPauseList;
    std::vector<EffectPause> effectPauseList;
};
