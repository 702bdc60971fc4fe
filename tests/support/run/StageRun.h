// One run of the real game on a map of the test's own, through the real buttons.
//
//     StageRun run(map);  // the countdown is over
//     run.TapAt(corner);
//     ASSERT_TRUE(run.Until(PlimboEventType::INGAME_CLEAR));
//     EXPECT_EQ(run.Count(PlimboEventType::TURN), 1);
//
// A session has room for one: a table of cases calls `RestartSession` between its rows.
#pragma once

#include "driver/shortcut/Shortcut.h"
#include "engine/object/Scene.h"
#include "engine/time/TimeSource.h"
#include "model/events/EventBase.h"
#include "support/Testing.h"
#include "support/run/SmallMap.h"

class CarActor;
class GameModeBase;

class StageRun : public engine::Tracked {
public:
    /// The map stands in for that of `entry.stage` (10 has a boss). Runs until `first` has been posted, and throws when
    /// it never is; with `None` it has only asked for the loading scene.
    explicit StageRun(const SmallMap& map, const StageEntry& entry = {},
                      PlimboEventType first = PlimboEventType::GAME_START)
        : StageRun(map.Text(), entry, first) {}
    /// An empty text leaves the stage its own map.
    explicit StageRun(const std::string& mapText, const StageEntry& entry = {},
                      PlimboEventType first = PlimboEventType::GAME_START);

    // Each runs the frame in which the game hears of it.
    void Tap();
    void TapFever();

    /// Runs frames until a tap would come with the car at its nearest to that point of its lane. Heights do not count.
    /// Throws when the car does not get there.
    void DriveTo(Vec3 point);
    void TapAt(Vec3 point) { DriveTo(point), Tap(); }

    /// Runs frames. False when it has not come true within that many real seconds.
    bool Until(const std::function<bool()>& condition, double seconds = 20);
    /// For one more of them than there have been.
    bool Until(PlimboEventType type, double seconds = 20);

    int Count(PlimboEventType type) const;
    /// Those of `events` that have one of these types.
    std::vector<PlimboEventType> Only(const std::vector<PlimboEventType>& types) const;

    GameModeBase& mode() const;
    CarActor& car() const;
    Vec3 carPosition() const;
    /// The active one that is nearest to that place.
    template <class T>
    static Ref<T> Near(Vec3 place);

    /// Seconds that the frames last from now on; 1/60 at first.
    void SetStep(double seconds) { time_->step = seconds; }

    std::vector<PlimboEventType> events;  // all, in the order in which they were posted
    std::vector<std::string> vibrations;  // their styles

private:
    void OnEvent(const EventBase& event) { events.push_back(event.type); }
    void OnLogged(const std::string& event);

    engine::VirtualTime* time_;
};

template <class T>
Ref<T> StageRun::Near(Vec3 place) {
    const std::vector<Ref<T>> all = engine::Scene::FindComponents<T>();
    const auto distance = [&](const Ref<T>& each) { return glm::distance(each->object().position(), place); };
    return all.empty() ? Ref<T>() : std::ranges::min(all, {}, distance);
}
