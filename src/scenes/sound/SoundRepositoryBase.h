// A bank of sound templates by `SoundType`. It makes their pools when it is created, so that a run makes no objects for
// its usual sounds. The sound manager asks it for a template and spawns the copy.
#pragma once

#include "Common.h"
#include "engine/math/Random.h"
#include "engine/object/Object.h"
#include "model/enums/Sounds.h"

#include <map>
#include <span>
#include <vector>

class SoundRepositoryBase : public Component {
public:
    using Templates = std::vector<Ref<Object>>;

    /// One of the type's templates, by chance; none when it has none.
    virtual Ref<Object> GetSoundTemplate(SoundType soundType);

    void OnCreated() override { InitAllPool(); }

protected:
    /// One sound of a bank: the field that its template fills, and how many copies wait for it.
    template <class Field>
    struct Slot {
        SoundType type;
        std::string_view name;
        Field field;
        int poolSize;
    };

    static constexpr int DEFAULT_SIZE = 2;
    static constexpr int JUMP_SIZE = 2;
    static constexpr int DOUBLE_JUMP_SIZE = 2;
    static constexpr int FEVER_START_SIZE = 2;
    static constexpr int FEVER_HIT_SIZE = 10;
    static constexpr int TELEPORT_SIZE = 2;
    static constexpr int OBSTACLE_HIT_SIZE = 2;
    static constexpr int BREAKABLE_HIT_SIZE = 3;
    static constexpr int STAGE_CLEAR_SIZE = 1;
    static constexpr int STAGE_FAIL_OIL_EMPTY_SIZE = 1;
    static constexpr int STAGE_FAIL_FALL_SIZE = 1;
    static constexpr int STAGE_FAIL_CRASH_SIZE = 2;
    static constexpr int CHECK_POINT_SIZE = 2;
    static constexpr int SIGN_BEST_SIZE = 10;
    static constexpr int SIGN_NORMAL_SIZE = 10;
    static constexpr int SIGN_BAD_SIZE = 3;
    static constexpr int SIGN_JUMP_SIZE = 3;
    static constexpr int GETTING_BIG_COIN_SIZE = 5;
    static constexpr int GETTING_COIN_SIZE = 10;
    static constexpr int GETTING_SCORE_ITEM_SIZE = 10;
    static constexpr int GETTING_BIG_SCORE_ITEM_SIZE = 5;
    static constexpr int GETTING_FIELD_ITEM_SIZE = 3;
    static constexpr int OUT_OF_GAS_SIZE = 2;
    static constexpr int GETTING_MISSION_ITEM_SIZE = 2;
    static constexpr int CHECK_POINT_APPER_SIZE = 2;
    static constexpr int SCENE_PORTAL_SIZE = 2;
    static constexpr int FOOT_STEP_SIZE = 5;
    static constexpr int FOOT_STEP_DESERT_SIZE = 5;
    static constexpr int FOOT_STEP_GRAVEL_SIZE = 5;
    static constexpr int FOOT_STEP_SNOW_SIZE = 5;
    static constexpr int FOOT_STEP_WATER_SIZE = 5;
    static constexpr int PAUSE_SIZE = 2;
    static constexpr int SIGN_RESULT_SIZE = 15;
    static constexpr int SIGN_RESULT_FANFARE_SIZE = 1;

    virtual void InitAllPool() = 0;
    static const Templates& InitPool(const Templates& templates, int poolSize = 1);
    void AddSound(SoundType soundType, Templates templates);
    /// The sounds' own, so that what is heard never changes what happens.
    static engine::Random& chance();

    std::map<SoundType, Templates> soundTemplateList;
};
