#include "Rooms.h"
#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventDispatcherComponent.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"

void Rooms::Model() {
    engine::RegisterComponents<EventDispatcherComponent>();

    engine::RestoreAtSessionEnd(G);
    engine::RestoreAtSessionEnd(DAdventureLobby::CHAPTER_LIMIT, DAdventureLobby::STAGE_PER_CHAPTER);
    engine::RestoreAtSessionEnd(DCrazyLobby::completeInfo, DCrazyLobby::IsCrazyFailed, DCrazyLobby::Continue,
                                DCrazyLobby::FailedCrazyID);

    using P = DRequestDefaultParam;
    engine::RestoreAtSessionEnd(DRequestParam::defaultParam, P::USER_TYPE, P::DEVICE, P::OS, P::MARKET, P::CURRENCY,
                                P::COUNTRY, P::LANGUAGE, P::TZ_OFFSET, P::TZ_ID, P::AD_ID, P::PUSH_ID, P::PF_TYPE,
                                P::PF_ID, P::PF_DEVICE_TYPE, P::PF_DEVICE_ID, P::PF_GAME_TYPE, P::PF_GAME_ID,
                                P::PF_FRIEND_TYPE, P::PF_FRIEND_ID, P::TOKEN, P::NONCE);
}
