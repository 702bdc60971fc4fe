#include "lobby/crazymap/map/CrazyMapBlock.h"

#include "engine/animation/Tweens.h"

namespace {

constexpr float SinkSeconds = 0.42f;

}  // namespace

void CrazyMapBlock::Init(Ref<Object> stone, float bottomY) {
    block_ = stone;
    originPos_ = block_->position();
    bottomPos_ = engine::WithY(originPos_, bottomY);
    object().SetPosition(originPos_);
    block_->SetParent(&object());
    if (splash) splash->SetPosition(engine::WithY(originPos_, bottomY + SUNKEN));
}

void CrazyMapBlock::Clear() {
    engine::Tween::Stop(this);
    if (block_) block_->DestroyNow();
}

void CrazyMapBlock::MoveDown(Action onEnd) {
    Move(originPos_, bottomPos_, SinkSeconds, engine::Ease::inBack, [this, onEnd] {
        Splash();
        onEnd();
    });
}

void CrazyMapBlock::MoveUp(float duration, Action onEnd) {
    Splash();
    Move(bottomPos_, originPos_, duration, engine::Ease::outBack, std::move(onEnd));
}

void CrazyMapBlock::MoveDownDirectly() {
    engine::Tween::Stop(this);
    Place(bottomPos_);
}

void CrazyMapBlock::Move(Vec3 from, Vec3 to, float duration, engine::Ease easeType, Action onEnd) {
    engine::Tween::Stop(this);
    engine::Tweens::FromTo(this, from, to, duration, [this](Vec3 position) { Place(position); })
        .SetEase(easeType)
        .OnComplete(std::move(onEnd));
}

void CrazyMapBlock::Place(Vec3 position) {
    if (block_) block_->SetPosition(position);
}

void CrazyMapBlock::Splash() {
    if (!splash) return;
    splash->SetActive(false);
    splash->SetActive(true);
}
