#include "lobby/crazymap/acts/CrazyFailActor.h"

#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"
#include "lobby/crazymap/map/CrazyMapBlockMover.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "ui/BlockScreen.h"

namespace {

// Seconds from when the stones are down.
constexpr double ThenRise = 0.1;
constexpr double ThenDropCar = 0.5;

}  // namespace

void CrazyFailActor::Play(Ref<CharacterOnCrazyMap> character, Ref<CrazyMapBlockMover> crazyMapBlockMover,
                          Action onEnd) {
    character_ = character;
    crazyMapBlockMover_ = crazyMapBlockMover;
    onEnd_ = std::move(onEnd);
    blockScreen_ = PopupControl::HoldBlockPopup();
    crazyMapBlockMover_->MoveDownAll({this, &CrazyFailActor::StartOver});
}

void CrazyFailActor::StartOver() {
    CrazyMapHolderManager::instance()->SetHolder(G.LOBBY_CRA->stage->id);
    After(engine::Seconds(ThenRise), [this] { crazyMapBlockMover_->MoveUpAll({}); });
    After(engine::Seconds(ThenDropCar), {this, &CrazyFailActor::DropCar});
}

void CrazyFailActor::DropCar() {
    character_->DropIn({this, &CrazyFailActor::End});
}

void CrazyFailActor::End() {
    blockScreen_.reset();
    onEnd_();
}
