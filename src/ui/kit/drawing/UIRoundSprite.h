// A sprite whose corners are cut round, for portraits and banners. It works on what is simply stretched, one picture
// or one plain colour; a sliced, layered or partly filled sprite is drawn as ever.
#pragma once

#include "Common.h"
#include "engine/ui/Sprite.h"

namespace Zelkin {

class UIRoundSprite : public engine::Sprite {
public:
    float round() const { return round_; }
    void SetRound(float radius) { round_ = radius; }

    void Draw(const engine::Pen& pen) const override;

    static void Describe(auto& d) {
        Sprite::Describe(d);
        d.Field("round", &UIRoundSprite::round_);
    }

private:
    /// Its only layer, if that is simply stretched.
    const engine::SpriteArt::Layer* simpleLayer() const;

    float round_ = 0;  // the corners' radius; no more than half the shorter side counts
};

}  // namespace Zelkin
