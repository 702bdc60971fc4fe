// The effects and sounds that a door's clips call for by name. A door need only have those that its clips use.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Object.h"

class PlimdoorEffect : public Component {
public:
    void OnCreated() override {
        Show<&PlimdoorEffect::vfxHitLulu, false>();
        Show<&PlimdoorEffect::vfxPlimstone, false>();
    }

    static void Describe(auto& d) {
        d.Field("vfxHitLulu", &PlimdoorEffect::vfxHitLulu);
        d.Field("vfxPlimstone", &PlimdoorEffect::vfxPlimstone);
        d.Operation("Show_vfxHitLulu", &PlimdoorEffect::Show<&PlimdoorEffect::vfxHitLulu, true>);
        d.Operation("Show_vfxPlimstone", &PlimdoorEffect::Show<&PlimdoorEffect::vfxPlimstone, true>);
        d.Operation("Hide_vfxPlimstone", &PlimdoorEffect::Show<&PlimdoorEffect::vfxPlimstone, false>);
        d.Operation("Stop_sfxPlimstone", &PlimdoorEffect::Stop_sfxPlimstone);

        DescribeSound<&PlimdoorEffect::sfxPlimdoorFall>(d, "Play_sfxPlimdoorFall");
        DescribeSound<&PlimdoorEffect::sfxPlimdoorOpen>(d, "Play_sfxPlimdoorOpen");
        DescribeSound<&PlimdoorEffect::sfxPlimdoorClose>(d, "Play_sfxPlimdoorClose");
        DescribeSound<&PlimdoorEffect::sfxGiggle>(d, "Play_sfxGiggle");
        DescribeSound<&PlimdoorEffect::sfxAttack>(d, "Play_sfxAttack");
        DescribeSound<&PlimdoorEffect::sfxRunaway>(d, "Play_sfxRunaway");
        DescribeSound<&PlimdoorEffect::sfxPlimstone>(d, "Play_sfxPlimstone");
        DescribeSound<&PlimdoorEffect::sfxLulu01>(d, "Play_sfxLulu01");
        DescribeSound<&PlimdoorEffect::sfxLulu02>(d, "Play_sfxLulu02");
        DescribeSound<&PlimdoorEffect::sfxKnock>(d, "Play_sfxKnock");
    }

    Ref<Object> vfxHitLulu, vfxPlimstone;
    Ref<engine::AudioSource> sfxPlimdoorFall, sfxPlimdoorOpen, sfxPlimdoorClose, sfxGiggle, sfxAttack, sfxRunaway,
        sfxPlimstone, sfxLulu01, sfxLulu02, sfxKnock;

private:
    /// The field is named like the operation that plays it, without "Play_".
    template <auto sound>
    static void DescribeSound(auto& d, std::string_view operation) {
        d.Field(operation.substr(operation.find('_') + 1), sound);
        d.Operation(operation, &PlimdoorEffect::Play<sound>);
    }

    template <auto effect, bool shown>
    void Show() {
        if (this->*effect) (this->*effect)->SetActive(shown);
    }

    template <auto sound>
    void Play() {
        (this->*sound)->Play();
    }

    void Stop_sfxPlimstone() { sfxPlimstone->Stop(); }
};
