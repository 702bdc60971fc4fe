// Zooms a camera until a sprite fills the screen's width (`Vertical`, for upright screens), its height (`Horizontal`),
// or just fits in.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"

namespace Zelkin {

/// For an orthographic camera.
class ViewportSpriteBoundFit : public Component {
public:
    NESTED_NAMED_ENUM(FitMode, Vertical, Horizontal, Entire);
    NESTED_NAMED_ENUM(StartMode, Created, FirstActive);

    void DoFit();
    void DoVerticalFit() { ShowHeight(heightForWidth()); }
    void DoHorizontalFit() { ShowHeight(spriteSize().y); }
    void DoEntireFit() { ShowHeight(std::max(spriteSize().y, heightForWidth())); }

    void OnCreated() override;
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("cameraBoundSprite", &ViewportSpriteBoundFit::cameraBoundSprite);
        d.Field("cam", &ViewportSpriteBoundFit::cam);
        d.Field("fitMode", &ViewportSpriteBoundFit::fitMode);
        d.Field("startMode", &ViewportSpriteBoundFit::startMode);
    }

    Ref<engine::SpriteRenderer> cameraBoundSprite;
    Ref<engine::Camera> cam;
    FitMode fitMode = FitMode::Entire;
    StartMode startMode = StartMode::FirstActive;
    Vec2 resolution{0};  // of the screen, when it was created

protected:
    /// Makes the view so many world units high.
    virtual void ShowHeight(float height) { cam->orthographicSize = height / 2; }

private:
    Vec2 spriteSize() const { return cameraBoundSprite->bounds().size(); }
    /// Of a view that is as wide as the sprite.
    float heightForWidth() const;
};

class ViewportSpriteBoundFitPerspective : public ViewportSpriteBoundFit {
public:
    static void Describe(auto& d) {
        ViewportSpriteBoundFit::Describe(d);
        d.Field("perspectiveRatio", &ViewportSpriteBoundFitPerspective::perspectiveRatio);
    }

    float perspectiveRatio = 23.88f;  // degrees for each world unit, at the sprite's distance

protected:
    void ShowHeight(float height) override { cam->fieldOfView = height * perspectiveRatio; }
};

}  // namespace Zelkin
