#include "lobby/crazymap/map/CrazyMapBuilder.h"

#include "enginekit/objects/TemplateUtil.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "lobby/stagemap/map/BuiltMap.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "track/build/BuilderChapterMap.h"

void CrazyMapBuilder::Build(Ref<Object> parent, const DMap& map, OnComplete onComplete) {
    Object& host = *Zelkin::TemplateUtil::GetOrCreateTransform("CrazyMapBuilder");
    CrazyMapBuilder& self = *host.GetOrAdd<CrazyMapBuilder>();
    self.parent_ = parent;
    self.onComplete_ = std::move(onComplete);
    host.GetOrAdd<BuilderChapterMap>()->Init(map, {&self, &CrazyMapBuilder::OnComplete_BuildCrazyMap}, false);
}

void CrazyMapBuilder::OnComplete_BuildCrazyMap(Ref<Object> root) {
    crazyMap_ = root;
    BuiltMap::Adopt(*crazyMap_, "CrazyMap", parent_);
    InitStageBlock();
}

void CrazyMapBuilder::InitStageBlock() {
    CrazyMapHolderManager::Init(crazyMap_, BuiltMap::CreateStageBlocks(*crazyMap_, G.LOBBY_CRA->stage->id));
    onComplete_(crazyMap_);
}
