/*
 * Advances clips through time, poses objects through the `Poser` and reports events, laps and
 * ends. `Play` enters a player in a per-session list, and `AdvanceAll` walks that list once a
 * frame and drops players that have stopped. `Advance` moves from stop to stop, a stop being an
 * event or an edge of the clip, and `Arrive` handles each. Since game code called from there may
 * stop or replace the clip, `run_` counts such changes and `Advance` gives up when it differs.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/base/Session.h"

#include <cmath>

namespace engine {
namespace {

constexpr float ClipRounding = 1e-5f;  // sixty sixtieths must make a second
constexpr float MostClipLaps = 1000;   // in one frame: a speed may be a length divided by 0

struct Players {
    std::vector<Ref<ClipPlayer>> list;
};

}  // namespace

ClipState& ClipPlayer::state(std::string_view name) {
    auto found = std::ranges::find(states_.list, name, &ClipState::name);
    if (found == states_.list.end())
        throw std::out_of_range(fmt::format("'{}' has no clip '{}'", object().path(), name));
    return *found;
}

bool ClipPlayer::Has(std::string_view name) const {
    return std::ranges::count(states_.list, name, &ClipState::name) > 0;
}

std::string ClipPlayer::defaultClip() const {
    return defaultClip_.empty() && !states_.list.empty() ? states_.list.front().name() : defaultClip_;
}

void ClipPlayer::Play(std::string_view name) {
    ClipState& wanted = state(name);
    if (playing_ == &wanted) return;
    Stop();
    // Points into `states_.list`, so that list must not grow or be reordered while a clip plays.
    playing_ = &wanted;
    wanted.laps = 0;
    // The flag keeps a player from being listed twice, and so from advancing twice a frame.
    if (!std::exchange(listed_, true)) PerSession<Players>().list.push_back(this);
}

void ClipPlayer::Play() {
    if (!states_.list.empty()) Play(defaultClip());
}

void ClipPlayer::CrossFade(std::string_view name, float seconds) {
    if (IsPlaying(name)) return;
    // Collected before `Play`, whose `Stop` discards the fade. If a fade from A to B is cut short
    // by C, the list becomes A and B, and both are released while C comes in.
    std::vector<const Clip*> old = fade_ ? fade_->from : std::vector<const Clip*>();
    if (playing_ && std::ranges::count(old, playing_->clip.get()) == 0) old.push_back(playing_->clip.get());
    Play(name);
    poser_.BeginBlend(object(), *playing_->clip);
    fade_ = {std::move(old), seconds};
}

void ClipPlayer::Stop() {
    if (playing_) playing_->time = 0;
    playing_ = nullptr;
    reached_.reset();
    returning_ = false;
    fade_.reset();
    // Tells an `Advance` that is still under way that its clip is no longer the current run.
    ++run_;
}

void ClipPlayer::Stop(std::string_view name) {
    state(name).time = 0;
    if (IsPlaying(name)) Stop();
}

void ClipPlayer::Sample() {
    if (!playing_) return;
    const ClipState& state = *playing_;
    // 0.1 s into a fade of 0.4 s gives 0.25. A fade of 0 seconds goes straight to 1 and is never
    // divided by.
    float blend = fade_ && fade_->elapsed < fade_->seconds ? fade_->elapsed / fade_->seconds : 1;
    if (fade_) {
        for (const Clip* old : fade_->from) poser_.Release(object(), *old, blend);
    }
    // Cleared only after the old clips have been released at the full blend of 1.
    if (blend == 1) fade_.reset();
    poser_.Apply(object(), *state.clip, state.time, blend);
}

void ClipPlayer::SampleAt(std::string_view name, float time) {
    ClipState& sampled = state(name);
    sampled.time = time;
    poser_.Apply(object(), *sampled.clip, time);
}

void ClipPlayer::AdvanceAll() {
    auto& players = PerSession<Players>().list;
    // The assignment inside the test is intended: a player that leaves the list also loses its
    // `listed_` mark, so its next `Play` can enter it again.
    std::erase_if(players,
                  [](const Ref<ClipPlayer>& player) { return !player || !(player->listed_ = player->playing_); });
    for (size_t i = 0; i < players.size(); ++i) {  // events add to the list
        ClipPlayer* player = players[i].get();
        if (player && player->isRunning()) Guarded(&ClipPlayer::Advance, player, Time::Delta(player->clock));
    }
}

void ClipPlayer::OnEnabled() {
    if (playOnEnable && !playing_) Play();
}

void ClipPlayer::OnDisabled() {
    if (!object().activeInHierarchy()) Stop();
}

void ClipPlayer::States::ReadFrom(const Node& node, const Reading&) {
    for (const Node& entry : node.AsMap()) {
        ReportingMistakes([&] {
            std::shared_ptr<Clip> clip = Clip::FromNode(entry);
            list.push_back({.clip = clip, .wrap = clip->wrap, .events = clip->events});
        });
    }
}

// It goes from event to event, so that a long frame does just what many short ones would.
void ClipPlayer::Advance(float seconds) {
    if (!playing_) return;
    ClipState& state = *playing_;
    if (fade_) fade_->elapsed += seconds;
    // The game may set `time` freely, so it is brought back into the clip before the search for
    // stops.
    state.time = std::clamp(state.time, 0.f, state.length());

    unsigned run = run_;
    float travel = std::abs(seconds * state.speed);
    // Bounds the loop below when the speed is huge or infinite. A clip without length is not
    // bounded here; it leaves the loop after its first arrival.
    if (state.length() > 0) travel = std::min(travel, MostClipLaps * state.length());
    while (travel > 0 && state.speed != 0) {
        // Forward play heads for the end and backward play for 0; the way back of a ping-pong
        // swaps the two.
        float edge = (state.speed > 0) != returning_ ? state.length() : 0;
        // A held clip has already reported its end and must not do so again every frame.
        if (state.wrap == Wrap::clampForever && reached_ == edge && state.time == edge) break;

        float stop = NextStop(state, edge);
        float way = stop - state.time;
        // A stop that is missed by no more than the rounding margin counts as reached in this
        // frame.
        if (std::abs(way) > travel + ClipRounding) {
            reached_ = state.time += std::copysign(travel, way);
            break;
        }
        travel -= std::abs(way);
        Arrive(state, stop, stop == edge);
        // `Arrive` has already taken the pose. A `once` clip that ends leaves here too, since its
        // `Stop` changes `run_`.
        if (run != run_ || !isRunning() || state.length() == 0) return;
    }
    Sample();
}

// Narrows the way to the edge down to the nearest event, in either direction. From 0.2 with events
// at 0.5 and 0.8 and the edge at 1, successive calls give 0.5, 0.8 and 1. An event at the present
// time is skipped only if `reached_` shows that it has been called, so one at time 0 still fires
// at the start.
float ClipPlayer::NextStop(const ClipState& state, float edge) const {
    float stop = edge;
    for (const ClipEvent& event : state.events) {
        float time = std::clamp(event.time, 0.f, state.length());
        bool onTheWay = time >= std::min(state.time, stop) && time <= std::max(state.time, stop);
        if (onTheWay && !(time == state.time && reached_ == time)) stop = time;
    }
    return stop;
}

// The state is settled before the game hears of it: a listener may well play the same clip again.
void ClipPlayer::Arrive(ClipState& state, float time, bool atEdge) {
    bool ends = atEdge && (state.wrap == Wrap::once || state.wrap == Wrap::clampForever);
    // Makes the blend 1, so a clip shorter than its fade still ends in its full pose.
    if (ends && fade_) fade_->seconds = 0;
    reached_ = state.time = time;
    Sample();

    if (atEdge && playing_ == &state) {
        if (!ends) ++state.laps;
        if (state.wrap == Wrap::once) Stop();
        if (state.wrap == Wrap::pingPong) returning_ = !returning_;
        if (state.wrap == Wrap::loop) {
            // Jumps to the opposite edge: 0 after playing forward, the full length after playing
            // backward. Clearing `reached_` lets events at that edge be called in the new round.
            state.time = state.length() - time;
            reached_.reset();
        }
    }

    // Goes through a copy, because a called operation may change the state's events. The exact
    // comparison works because `NextStop` clamps event times in the same way.
    for (const ClipEvent& event : std::vector(state.events)) {
        if (isAlive() && std::clamp(event.time, 0.f, state.length()) == time) object().Send(event.call, event.argument);
    }
    if (atEdge && isAlive()) (ends ? onEnded : onLap).Notify(state.name());
}

}  // namespace engine
