// What the managers of the lobby's parts have in common. A part is a group of models with a layer of interface; its
// manager sits on the part object, beside the "Center" that the camera turns to.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

#include <vector>

class ObjectButton;

class LobbySceneMgrBase : public Component {
public:
    /// Whether this is the current part.
    virtual void SetActive(bool enabled) = 0;

    /// The children that `parent` has now become the part's models.
    void SetSceneModel(Ref<Object> parent);
    /// A part looks the same as a dummy, that is, while another one is current.
    virtual void ShowModel(bool isDummy);
    void HideAllModel();

    Ref<Object> GetCenter() const;

    // Touches on the current part, in screen pixels. Unless overridden they go to the `ObjectButton` under them.
    virtual void OnPress(Vec2 screenPos, bool isDown);
    virtual void OnClick(Vec2 screenPos);

protected:
    /// Turns the centre towards the origin, as the `LobbySceneChanger` expects to find it.
    void AimCenter() const;

    Ref<engine::Camera> cam;

private:
    void SetModelsActive(bool active);

    std::vector<Ref<Object>> sceneModelList_;
    Ref<ObjectButton> pressed_;  // it hears of the release, wherever the finger has gone by then
};
