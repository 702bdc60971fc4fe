/*
 * Presents clip players as layers of states and keeps almost no state of its own. Playing, fading
 * and timing happen in each layer's `ClipPlayer`; queries translate its playing clip into an
 * `AnimatorStateInfo`. The one thing remembered here is the state that a cross-fade leaves,
 * because the player no longer tells it once the new clip has begun.
 */
#include "engine/animation/Animator.h"

#include <cmath>

namespace engine {
namespace {

bool Loops(const ClipState& state) {
    return state.wrap == Wrap::loop || state.wrap == Wrap::pingPong;
}

}  // namespace

int Animator::Hash(std::string_view name) {
    // `std::hash` promises equal results only within one run of the program, so these numbers must
    // not be saved or written into content.
    return static_cast<int>(std::hash<std::string_view>()(name));
}

Animator::Layer Animator::layer(int index) const {
    // Index 1 is `upperLayers[0]`. A negative index turns into a huge unsigned one, so `at` throws
    // for it as well.
    return index == 0 ? Layer{std::string(BaseLayer), object().Get<ClipPlayer>()} : upperLayers.at(index - 1);
}

std::vector<std::shared_ptr<const Clip>> Animator::clips() const {
    std::vector<std::shared_ptr<const Clip>> all;
    for (const Ref<ClipPlayer>& player : players()) {
        for (const ClipState& state : player->states()) all.push_back(state.clip);
    }
    return all;
}

void Animator::Play(std::string_view name, int layerIndex, float normalizedTime) {
    ClipPlayer& player = *layer(layerIndex).player;
    ClipState& state = player.state(name);
    // Stopping first matters because the player ignores `Play` for a clip that is already playing.
    // The lookup above comes earlier still, so an unknown name throws before anything changes.
    player.Stop();
    player.Play(name);
    // Set after `Play`, which zeroes the laps. For 2.25 a looping state gets 2 laps and a quarter
    // of its length; any other gets 0 laps and its end.
    state.laps = Loops(state) ? FloorToInt(normalizedTime) : 0;
    state.SetNormalizedTime(Clamp01(normalizedTime - static_cast<float>(state.laps)));
    player.Sample();
}

void Animator::CrossFade(std::string_view name, float seconds, int layerIndex) {
    ClipPlayer& player = *layer(layerIndex).player;
    if (player.IsPlaying(name)) return;
    // Must be taken before the fade starts, as the player then reports the new clip as playing.
    left_[layerIndex] = PlayingState(layerIndex);
    player.CrossFade(name, seconds);
}

void Animator::SetSpeed(float speed) {
    for (const Ref<ClipPlayer>& player : players()) {
        for (ClipState& state : player->states()) state.speed = speed;
    }
}

bool Animator::IsInTransition(int layerIndex) const {
    Ref<ClipPlayer> player = layer(layerIndex).player;
    // Entries in `left_` outlive their fade, so the player has to confirm that one is still
    // running.
    return player && player->isFading() && left_.contains(layerIndex);
}

AnimatorStateInfo Animator::CurrentState(int layerIndex) const {
    return IsInTransition(layerIndex) ? left_.at(layerIndex) : PlayingState(layerIndex);
}

AnimatorStateInfo Animator::NextState(int layerIndex) const {
    return IsInTransition(layerIndex) ? PlayingState(layerIndex) : AnimatorStateInfo();
}

void Animator::OnEnabled() {
    for (const Ref<ClipPlayer>& player : players()) {
        for (ClipState& state : player->states()) {
            // A `once` clip would stop at its end and leave the layer without a state. This
            // precedes enabling the player, which may start its default clip.
            if (!Loops(state)) state.wrap = Wrap::clampForever;
        }
        player->SetEnabled(true);
    }
}

void Animator::OnDisabled() {
    for (const Ref<ClipPlayer>& player : players()) player->SetEnabled(false);
}

std::vector<Ref<ClipPlayer>> Animator::players() const {
    std::vector<Ref<ClipPlayer>> all{layer(0).player};
    for (const Layer& upper : upperLayers) all.push_back(upper.player);
    std::erase(all, nullptr);
    return all;
}

AnimatorStateInfo Animator::PlayingState(int layerIndex) const {
    auto [layerName, player] = layer(layerIndex);
    const ClipState* state = player ? player->playing() : nullptr;
    if (!state) return {};
    // A clip without length counts as complete.
    float share = state->length() > 0 ? state->normalizedTime() : 1;
    return {.nameHash = Hash(state->name()),
            .fullPathHash = Hash(layerName + "." + state->name()),
            .normalizedTime = static_cast<float>(state->laps) + share,
            .length = state->length(),
            .speed = state->speed,
            .loop = Loops(*state),
            .clip = state->clip};
}

}  // namespace engine
