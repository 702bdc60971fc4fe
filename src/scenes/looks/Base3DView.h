// Shows the model of a car or a pet inside a panel, as large as its template is in the interface's units.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"

class Base3DView : public Component {
public:
    // Each takes the place of the model on show. A template that cannot be loaded leaves the view empty.
    virtual void CreateModel(int mid) { CreateModel(mid, false); }
    virtual void CreateModel(int mid, bool grey);
    void ShowModel(int mid) { CreateModel(mid); }
    int GetMID() const { return mid_; }
    Ref<Object> model() const { return model_; }

    void SetAnimation(const std::string& name);
    /// Of the model, which plays its last clip again.
    void SetActive(bool on);
    void RevertColor();

    // These move the view out of sight and back; the model stays.
    void Hide() { object().SetLocalPosition({10000, 0, 0}); }
    void Show() { object().SetLocalPosition(originLocalPos_); }

    // A class that overrides these calls them too.
    void OnCreated() override { originLocalPos_ = object().localPosition(); }
    void OnEnabled() override;
    void OnDestroyed() override { DestroyModel(); }

    static void Describe(auto& d) {
        d.Field("parent", &Base3DView::parent);
        d.Field("loading", &Base3DView::loading);
        d.Field("room", &Base3DView::room);
        d.Field("largestScale", &Base3DView::largestScale);
    }

    Ref<Object> parent;   // of the model
    Ref<Object> loading;  // shown while a model is made; may be none
    // With a room, the model stands in its middle and is scaled to fit, up to that scale.
    Vec2 room{0, 0};  // across from corner to corner, and upwards, in the parent's units
    float largestScale = 1;

protected:
    /// The template's name.
    virtual std::string GetModelPath(int mid) const = 0;

private:
    void Place();
    void FitIntoRoom();
    void PlayLastClip();
    void DestroyModel();

    int mid_ = 0;
    Ref<Object> model_;
    Ref<engine::ClipPlayer> anim_;
    std::string aniName_;  // asked for last, even in vain
    Vec3 originLocalPos_;
};

class Character3DView : public Base3DView {
protected:
    std::string GetModelPath(int mid) const override;
};

class Pet3DView : public Base3DView {
protected:
    std::string GetModelPath(int mid) const override;
};
