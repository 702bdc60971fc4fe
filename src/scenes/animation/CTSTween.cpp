/*
 * Keeps a list of sequences and passes the game's time scale and pause events on to them. Play
 * enters a sequence under a new id and restarts it; its completion runs the caller's callback and
 * then removes the entry. Init and OnDestroyed add and remove the same two listeners.
 */
#include "scenes/animation/CTSTween.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

void CTSTween::TweenInfo::SetPauseState(bool pause) {
    if (pause) {
        // A second pause event finds the sequence no longer playing; adding to the flag keeps the
        // hold from the first.
        isHeld |= tween.isPlaying();
        tween.Pause();
    } else if (std::exchange(isHeld, false)) {
        tween.Play();
    }
}

std::string CTSTween::TweenInfo::ToString() const {
    return fmt::format("[TWEEN: {}] ({:.3f} == {}, {}) / {:.3f}", id, time, tween.elapsed(),
                       engine::Clamp01(tween.elapsed() / tween.duration()), tween.duration());
}

void CTSTween::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_TIME_SCALE, &instance(), &CTSTween::OnChangeTimeScale);
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_PAUSE_STATE, &instance(), &CTSTween::OnChangePauseState);
}

void CTSTween::Play(engine::Tween sequence, Callback onComplete) {
    TweenInfo entry{.tween = sequence, .id = ++tweenID_, .callback = std::move(onComplete)};
    // Holds its own copy of the entry, so the callback still runs after Clear has emptied the
    // list. The list's owner may be gone by then, hence the check of `self`.
    auto complete = [self = Ref(this), entry] {
        entry.tween.OnComplete({});  // this holds the sequence, which would otherwise last as long as its owner
        entry.CallCallback();
        if (self) self->OnCompleteTween(entry);
    };
    sequence.OnComplete(complete);
    // Listed before it starts, so that a sequence which completes at once would still find its
    // entry to remove.
    tweenInfos.push_back(entry);
    entry.Play();
}

void CTSTween::OnCompleteTween(const TweenInfo& entry) {
    std::erase_if(tweenInfos, [&](const TweenInfo& each) { return each.IsSame(entry); });
}

void CTSTween::OnDestroyed() {
    if (!G.ED) return;
    G.ED->RemoveEventListener(PlimboEventType::CHANGE_GAME_TIME_SCALE, this, &CTSTween::OnChangeTimeScale);
    G.ED->RemoveEventListener(PlimboEventType::CHANGE_GAME_PAUSE_STATE, this, &CTSTween::OnChangePauseState);
}

void CTSTween::OnChangeTimeScale(const EGameEvent& event) {
    for (const TweenInfo& entry : tweenInfos) entry.SetTimeScale(event.timeScale);
}

void CTSTween::OnChangePauseState(const EGameEvent& event) {
    for (TweenInfo& entry : tweenInfos) entry.SetPauseState(event.pause);
}
