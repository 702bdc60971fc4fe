// Keeps the marks of one of the lobby's stage tutorials over the things that they point at, ten times a second.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <vector>

namespace engine {
class Camera;
}

class TutorialPosBase : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("targetRootList", &TutorialPosBase::targetRootList);
        d.Field("targetList", &TutorialPosBase::targetList);
    }

    std::vector<Ref<Object>> targetRootList;  // a mark is placed only while its root is active
    std::vector<Ref<Object>> targetList;      // the marks

protected:
    /// Adds a destination for each mark, in their order.
    virtual void Init() = 0;
    virtual void SetAllPos();

    // By tag: something of the interface, or of the lobby's world.
    void AddWidget(const char* tag);
    void AddModel(const char* tag);
    // By their place on the lobby's maps.
    void AddStageHolder(int index);
    void AddCrazyHolder(int index);
    void AddCrazyCharacter();

private:
    struct Dest {
        Ref<Object> object;
        Ref<engine::Camera> camera;  // that shows it
    };

    void AddHolder(const std::vector<Ref<Object>>& holders, int index);
    void Follow();

    std::vector<Dest> destList_;
};
