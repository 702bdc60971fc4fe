#include "play/Milestones.h"

#include "engine/base/EventLog.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"

void NoteMilestones() {
    using enum PlimboEventType;
    static constexpr std::pair<PlimboEventType, const char*> Milestones[] = {
        {GAME_START, "go"},
        {TURN, "turn"},
        {JUMP, "jump"},
        {FEVER_START, "fever"},
        {BATTERY_REVIVE, "died"},
        {INGAME_CLEAR, "cleared"},
        {INGAME_FAIL, "failed"},
        {COMPLETE_LOBBY_INIT, "lobby shown"},
        {COMPLETE_LOBBY_INIT_ALL, "lobby ready"},
    };
    EventWatch::Get().onEvent.Add([](const EventBase& event) {
        for (const auto& [type, words] : Milestones) {
            if (type == event.type) engine::EventLog::Note(words);
        }
        if (event.type == CHANGE_LOBBY_SCENE) {
            engine::EventLog::Note("part " + engine::EnumName(static_cast<const EUIEvent&>(event).lobbySceneType));
        }
    });
}
