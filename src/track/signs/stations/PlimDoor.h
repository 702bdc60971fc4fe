// The little house out of which the car comes at the start, and which waits for it at the finish.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/object/Object.h"

class PlimDoor : public Component {
public:
    /// Door 1 is the usual one; door 2 tells the story before the first stage.
    static Ref<PlimDoor> Create(int number, Object& holder);

    /// The pivot's clip leads its children "P_Car" and "P_Pet" out of the door. Hides the door until the start.
    void Regist_StartAnim(Object& pivot);
    void PlayAnimation_Start();
    void PlayAnimation_ShowIn() { PlayModel("ShowIn"); }
    void PlayAnimation_Sync();
    /// Puts the car, and the pet if there is one, where the pivot's clip has got to.
    void SyncPosition(Object& carObject, Ref<Object> petObject) const;

    void PlayAnimation_Wait() { PlayModel("Wait"); }
    void PlayAnimation_Finish() { PlayModel("Finish"); }
    void PlayAnimation_Slot() { PlayModel("Slot"); }
    void PlayAnimation_ShowOut() { PlayModel("ShowOut"); }

    float delay() const { return syncDelay; }
    /// Whether the car is on its way out, and so may be seen.
    bool sync() const { return syncStarted; }

    static void Describe(auto& d) {
        d.Field("animStart", &PlimDoor::animStart);
        d.Field("animModel", &PlimDoor::animModel);
        d.Field("sfxFallPuff", &PlimDoor::sfxFallPuff);
        d.Field("showInDelay", &PlimDoor::showInDelay);
        d.Field("syncDelay", &PlimDoor::syncDelay);
        d.Field("syncAnimSpeed", &PlimDoor::syncAnimSpeed);
    }

    Ref<engine::ClipPlayer> animStart;  // brings the door itself
    Ref<engine::ClipPlayer> animModel;
    Ref<Object> sfxFallPuff;
    // Seconds of engine time after the start
    float showInDelay = 3.8f;
    float syncDelay = 4.3f;
    float syncAnimSpeed = 1;

private:
    void PlayModel(std::string_view clip);

    Ref<engine::ClipPlayer> animSync;
    Ref<Object> car, pet;
    bool syncStarted = false;
};
