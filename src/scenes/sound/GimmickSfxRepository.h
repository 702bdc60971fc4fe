// The bank of a track's gimmicks. No gimmick has a sound of its own, so it takes their announcements and stays empty.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Sounds.h"

#include <vector>

class GimmickSfxRepository : public SingletonMB2<GimmickSfxRepository> {
public:
    void AddSfx(const std::vector<SoundType>& /*soundTypeList*/) {}
    Ref<Object> GetSoundTemplate(SoundType /*soundType*/) const { return {}; }
};
