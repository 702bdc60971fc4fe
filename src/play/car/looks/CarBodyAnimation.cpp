/*
 * Remembers which base and extra clip are wanted, and lets `OnFrame` keep them going. When the
 * wanted clip has ended, the base returns, or the extra starts again if locked. Skill mode only
 * changes which clip is faded in, so the base is still known when it ends. `Stop` sets `paused_`,
 * without which the next frame would start a clip again.
 */
#include "play/car/looks/CarBodyAnimation.h"

#include "core/text/Format.h"
#include "engine/animation/ClipPlayer.h"
#include "play/Game.h"
#include "scenes/animation/AnimationExtensions.h"

using engine::EnumName;

void CarBodyAnimation::Init(Object& body) {
    anim = body.Get<engine::ClipPlayer>();
}

void CarBodyAnimation::SetSpeed(float speed) {
    const int hundredths = engine::RoundToInt(speed * 100);
    // A change from 1 to 1.004 rounds to the same 100 and is ignored.
    if (speed <= 0 || hundredths == speedN) return;
    speedF = speed;
    speedN = hundredths;
    SetPlaybackSpeed(speed * Game.timeScale());
}

void CarBodyAnimation::Play(TYPE_CAR_BODY_BASE_ANIM type) {
    if (locked) return;
    paused_ = false;
    baseAnimType = type;
    extraAnimType = TYPE_CAR_BODY_EXTRA_ANIM::None;
    CrossFade(EnumName(isSkill ? TYPE_CAR_BODY_BASE_ANIM::Skill : type));
}

void CarBodyAnimation::Play(TYPE_CAR_BODY_EXTRA_ANIM type) {
    if (locked) return;
    paused_ = false;
    extraAnimType = type;
    if (!isSkill) CrossFade(EnumName(type));
}

void CarBodyAnimation::PlaySkill() {
    if (locked) return;
    isSkill = true;
    CrossFade(EnumName(TYPE_CAR_BODY_BASE_ANIM::Skill));
}

void CarBodyAnimation::StopSkill() {
    // Cleared first, or `Play` would choose the skill clip again.
    isSkill = false;
    PlayBaseAnim();
}

void CarBodyAnimation::Stop() {
    paused_ = true;
    anim->Stop();
}

void CarBodyAnimation::ForcePlay(TYPE_CAR_BODY_BASE_ANIM type, bool unlock) {
    isSkill = false;
    Restart(type, !unlock);
}

void CarBodyAnimation::ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM type, bool unlock) {
    isSkill = false;
    Restart(type, !unlock);
}

void CarBodyAnimation::ForceLoop() {
    Restart(extraAnimType, true);
}

bool CarBodyAnimation::IsPlaying(TYPE_CAR_BODY_BASE_ANIM type) const {
    return anim->IsPlaying(EnumName(type));
}

bool CarBodyAnimation::IsPlaying(TYPE_CAR_BODY_EXTRA_ANIM type) const {
    return anim->IsPlaying(EnumName(type));
}

std::string CarBodyAnimation::ToString() const {
    return Format("locked={0} / isSkill={1}", locked, isSkill);
}

void CarBodyAnimation::OnFrame() {
    SetPlaybackSpeed(Game.isPaused() ? 0 : speedF * Game.timeScale());
    if (paused_) return;
    // In skill mode the base clip isn't playing, so this falls through each frame; `CrossFade`
    // then finds the skill clip running and leaves it. An extra asked for meanwhile is forgotten
    // here.
    if (extraAnimType == TYPE_CAR_BODY_EXTRA_ANIM::None ? IsPlaying(baseAnimType) : IsPlaying(extraAnimType)) return;
    locked ? ForceLoop() : PlayBaseAnim();
}

void CarBodyAnimation::Restart(auto type, bool lock) {
    // The order matters: a lock would make `Play` refuse, and without the stop `CrossFade` would
    // skip a clip that is still running. The new lock comes last.
    locked = false;
    Stop();
    Play(type);
    locked = lock;
}

void CarBodyAnimation::CrossFade(std::string_view clip) {
    constexpr float Seconds = 0.08f;  // any longer, and a jump has lost its snap
    if (!anim->IsPlaying(clip) && anim->Has(clip)) anim->CrossFade(clip, Seconds);
}

void CarBodyAnimation::SetPlaybackSpeed(float speed) {
    const int hundredths = engine::RoundToInt(speed * 100);
    if (std::exchange(ctsSpeedN, hundredths) != hundredths) AnimationExtensions::SetSpeed(anim, speed);
}
