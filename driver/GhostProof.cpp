#include "driver/GhostProof.h"

#include "driver/shortcut/Shortcut.h"
#include "engine/Frame.h"
#include "engine/object/Scene.h"
#include "engine/time/Time.h"
#include "model/records/DUser.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/ghosts/CarGhost.h"
#include "play/ghosts/GhostManager.h"
#include "play/modes/GameModeBase.h"
#include "play/stage/LapManager.h"
#include "server/Ghosts.h"

namespace GhostProof {
namespace {

constexpr size_t AtOnce = GhostRules::LeagueOpponents;
constexpr float Punctual = 0.1f;                          // seconds
constexpr float HalfALane = 0.9f, Fallen = 0.6f;          // blocks
constexpr double LongestLoading = 30, LongestRace = 150;  // seconds

float FromLine(Vec3 point, Vec3 from, Vec3 to) {
    const Vec3 flat(1, 0, 1), way = (to - from) * flat, gone = (point - from) * flat;
    const float length = glm::dot(way, way);
    const float share = length > 0 ? std::clamp(glm::dot(gone, way) / length, 0.f, 1.f) : 0;
    return glm::length(gone - share * way);
}

class Witness {
public:
    explicit Witness(Ref<CarGhost> ghost)
        : ghost_(ghost), startHeight_(ghost->pos().y), seconds_(static_cast<DUserGhost&>(*ghost->userInfo).time) {}

    bool isDone() const { return ghost_->isFinish; }

    void Look(float now) {
        if (isDone() || ghost_->isDead || ghost_->historyIdx == 0 || lostAt_) return;
        const GhostHistory &last = ghost_->historys[ghost_->historyIdx - 1],
                           &next = ghost_->historys[ghost_->historyIdx];
        if (next.actionType == TYPE_GHOST_ACTION::actRevive) return;
        const bool isOnItsWay = ghost_->isPassedFirstAction;
        const Vec3 from = last.reviveParam ? last.reviveParam->pos : last.actionPos;
        const float ground = isOnItsWay ? std::min(from.y, next.actionPos.y) : startHeight_;
        const bool hasFallen = ghost_->pos().y < ground - Fallen;
        const bool hasStrayed = isOnItsWay && FromLine(ghost_->pos(), from, next.actionPos) > HalfALane;
        if (hasFallen || hasStrayed) lostAt_ = now;
    }

    std::vector<std::string> Faults() const {
        std::vector<std::string> faults;
        const std::string name = fmt::format("the ghost of {:.2f} s", seconds_);
        if (lostAt_) faults.push_back(fmt::format("{} leaves the road after {:.2f} s", name, *lostAt_));
        if (!isDone())
            faults.push_back(name + " never arrives");
        else if (std::abs(ghost_->lapTime - seconds_) > Punctual)
            faults.push_back(fmt::format("{} arrives after {:.2f} s", name, ghost_->lapTime));
        return faults;
    }

private:
    Ref<CarGhost> ghost_;
    float startHeight_;
    float seconds_;
    std::optional<float> lostAt_;
};

/// The player only watches.
void Race(const Route& route, std::span<const Recording> recordings, std::vector<std::string>& faults) {
    Shortcut::SignIn();
    Shortcut::Enter({.stage = route.id, .rivals = std::vector(recordings.begin(), recordings.end())});
    const auto mode = [] { return engine::Scene::FindComponent<GameModeBase>(); };
    const double start = engine::Time::Now();
    while (!(mode() && mode()->ctlCar && mode()->isStarted)) {
        if (engine::Time::Now() > start + LongestLoading) throw std::runtime_error("the race does not begin");
        Shortcut::RunFrameOfLoading();
    }
    mode()->ctlCar->ctlParam->ProcPause(true);

    std::vector<Witness> witnesses;
    for (const Ref<CarGhost>& ghost : mode()->object().Get<GhostManager>()->ghosts) witnesses.emplace_back(ghost);
    if (witnesses.size() < recordings.size()) faults.push_back("some ghosts have no car");
    const double end = engine::Time::Now() + LongestRace;
    while (engine::Time::Now() < end && !std::ranges::all_of(witnesses, &Witness::isDone)) {
        engine::RunFrame();
        for (Witness& witness : witnesses) witness.Look(mode()->mgrLap->time());
    }
    for (const Witness& witness : witnesses) std::ranges::copy(witness.Faults(), std::back_inserter(faults));
}

}  // namespace

std::vector<Recording> Packaged(int track) {
    Log::PrintFrom(Log::Level::exception);
    Shortcut::SignIn();
    std::vector<Recording> recordings;
    for (ghosts& run : Ghosts::OfStage(track)) recordings.push_back({std::move(run.data), run.time / 1000.f});
    engine::EndSession();
    return recordings;
}

std::vector<std::string> Faults(const Route& route, const std::vector<Recording>& recordings, int framesPerSecond) {
    if (recordings.empty()) return {"it has no ghosts"};
    std::vector<std::string> faults;
    for (size_t first = 0; first < recordings.size(); first += AtOnce, engine::EndSession()) {
        Log::PrintFrom(Log::Level::exception);
        engine::Time::Use(std::make_unique<engine::VirtualTime>(1.0 / framesPerSecond));
        Race(route, std::span(recordings).subspan(first, std::min(AtOnce, recordings.size() - first)), faults);
    }
    return faults;
}

}  // namespace GhostProof
