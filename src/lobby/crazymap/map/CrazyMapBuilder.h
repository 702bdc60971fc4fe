// Turns a crazy chapter's lobby map into the island that the crazy part shows: has it built, tells its markers how far
// this run has come, and stands the holders on it.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

struct DMap;

class CrazyMapBuilder : public Component {
public:
    using OnComplete = Delegate<void(Ref<Object> crazyMap)>;

    /// One build at a time. A map that cannot be read leads to the title, without `onComplete`.
    static void Build(Ref<Object> parent, const DMap& map, OnComplete onComplete);

private:
    void OnComplete_BuildCrazyMap(Ref<Object> root);
    void InitStageBlock();

    Ref<Object> crazyMap_;
    Ref<Object> parent_;
    OnComplete onComplete_;
};
