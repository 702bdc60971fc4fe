/*
 * Draws a widget's art whole or in part and finds that art by name. Draw turns `fillAmount` into
 * cuts, each a point and the direction of the side to keep, and passes them to the art in a copy
 * of the pen. Without art nothing is drawn.
 */
#include "engine/ui/Sprite.h"

#include "engine/base/Log.h"
#include "engine/ui/Pen.h"

namespace engine {

bool Sprite::SetSpriteName(const std::string& name) {
    std::shared_ptr<SpriteArt> found = SpriteArt::Find(name);
    if (!found) Log::Warn("there is no sprite '{}' for '{}'", name, object().path());
    if (found) art_ = found;
    return found != nullptr;
}

void Sprite::SizeToPicture() {
    if (auto size = art_ ? art_->naturalSize() : std::nullopt) SetSize(*size);
}

void Sprite::Draw(const Pen& pen) const {
    if (!art_ || !(fillAmount > 0)) return;
    Rect rect = localRect();
    const auto drawCut = [&](std::vector<Pen::Cut> cuts) {
        Pen cutting = pen;
        cutting.cuts = std::move(cuts);
        art_->Draw(cutting, rect, color.WithAlpha(1));
    };
    if (fillAmount >= 1) return drawCut({});

    const Vec2 center = rect.center(), filled = rect.size() * fillAmount;
    switch (fill) {
        case Fill::leftwards: return drawCut({{rect.max() - filled, {1, 0}}});
        case Fill::upwards: return drawCut({{rect.min() + filled, {0, -1}}});
        case Fill::downwards: return drawCut({{rect.max() - filled, {0, 1}}});
        case Fill::stretch:
            // `filled` still holds the share of the full width. A bar of 200 by 20 gets 100 wide
            // at 0.5 and needs no cut; at 0.05 it stays 20 wide and is cut at 10.
            rect.width = std::max(filled.x, std::min(rect.width, rect.height));  // a pill is at least a circle
            if (rect.width == filled.x) return drawCut({});
            [[fallthrough]];
        case Fill::rightwards: return drawCut({{rect.min() + filled, {-1, 0}}});
        case Fill::clockwise:
            const float angle = glm::radians(360 * fillAmount);
            const Pen::Cut hand{center, {-std::cos(angle), std::sin(angle)}};
            const Pen::Cut rightHalf{center, {1, 0}}, leftHalf{center, {-1, 0}};
            // Cuts in one call keep only what lies within both, at most half a turn. At 0.75 the
            // right half is drawn first, then the lower left quarter.
            if (fillAmount <= 0.5f) return drawCut({rightHalf, hand});
            drawCut({rightHalf});
            return drawCut({leftHalf, hand});
    }
}

Vec2 Sprite::naturalSize() const {
    return (art_ ? art_->naturalSize() : std::nullopt).value_or(Widget::naturalSize());
}

}  // namespace engine
