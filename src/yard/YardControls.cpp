#include "yard/YardControls.h"

#include "engine/input/Input.h"
#include "engine/ui/Touches.h"

using namespace engine;

namespace {

// Through the button, so that it is seen to go down.
void PressBy(std::initializer_list<Key> keys, Button& button) {
    for (Key key : keys) {
        if (Input::WentDown(key) && !Time::IsPlayHeld()) button.OnPress(true);
        if (Input::WentUp(key)) button.OnPress(false);
    }
}

}  // namespace

void YardControls::OnFirstFrame() {
    btnJump_->onPress.Add({this, &YardControls::OnPress_Jump});
    btnSkill_->onPress.Add({this, &YardControls::OnPress_Skill});
    Touches::SetFallThrough(&object());
}

void YardControls::OnFrame() {
    PressBy({Key::space, Key::up, Key::z}, *btnJump_);
    PressBy({Key::x, Key::shift, Key::right}, *btnSkill_);
    sprRecharge_->fillAmount = car_->charge();
    btnSkill_->object().Get<Sprite>()->color = car_->charge() < 1 ? spentColor_ : readyColor_;
}

void YardControls::OnPress_Jump(bool isDown) {
    if (!isDown) return;
    race_->TakeOver();
    car_->Jump();
}

void YardControls::OnPress_Skill(bool isDown) {
    if (!isDown) return;
    race_->TakeOver();
    car_->Boost();
}
