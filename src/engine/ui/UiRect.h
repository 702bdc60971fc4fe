// What widgets and draw panels have in common: a size around a pivot, an alpha that also fades everything below, and
// anchors.
#pragma once

#include "engine/animation/Tintable.h"
#include "engine/object/Object.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/Pivot.h"

namespace engine {

class UiRect : public Component, public Tintable {
public:
    virtual float alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
    Color tint() const override { return White.WithAlpha(alpha()); }
    void SetTint(Color tint) override { SetAlpha(tint.a); }

    /// In local units. A side that is set to 0 takes its natural length: a picture's, a text's, the screen's.
    Vec2 size() const;
    float width() const { return size().x; }
    float height() const { return size().y; }
    void SetSize(Vec2 size) { size_ = size; }
    void SetWidth(float width) { size_.x = width; }
    void SetHeight(float height) { size_.y = height; }

    /// In its object's own space.
    virtual Rect localRect() const;
    /// What it covers in another object's space, and in the world's x and y.
    Rect RectIn(const Object& space) const;
    Rect worldRect() const;

    /// Anchors act whenever their outcome changes. In between, code and tweens are free to move the object.
    void SetAnchor(Anchor anchor);
    void AnchorTo(Ref<UiRect> target, float left, float bottom, float right, float top);
    const Anchor& anchor() const { return anchor_; }
    /// The loop's call, before drawing.
    static void FollowAnchors();

    // A class that overrides these calls them too.
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("size", &UiRect::size_);
        d.Field("pivot", &UiRect::pivot);
        d.Field("anchor", &UiRect::anchor_);
    }

    Pivot pivot = Pivot::center;

protected:
    virtual Vec2 naturalSize() const { return Vec2(100); }
    Vec2 givenSize() const { return size_; }

private:
    std::optional<Rect> AnchorFrame();
    void FollowAnchor();

    Vec2 size_;
    Anchor anchor_;
    std::optional<Rect> outcome_;  // of the anchor, when it last acted
    Ref<UiRect> above_;            // the frame of an anchor without a target,
    Id aboveFor_ = 0;              // found while the object had this parent
    bool isFollowing_ = false;
};

/// A point of `object`'s own space, in that of another.
Vec3 PointIn(const Object& space, const Object& object, Vec3 point = {});
/// The smallest rectangle around both.
Rect Union(Rect a, Rect b);

}  // namespace engine
