// A short message that a `UINavigationController` shows. This plain one never ends by itself.
#pragma once

#include "Common.h"
#include "core/text/Localization2.h"
#include "engine/ui/Label.h"

namespace Zelkin {

class ToastMessage : public Component {
public:
    virtual void SetMessage(const std::string& message) {
        lblMessage->SetText(message.starts_with('@') ? Localization2::Get(message) : message);
    }
    virtual void Show(Action ended) {
        isEnded_ = false;
        onEnded = std::move(ended);
    }
    virtual void Stop() { onEnded = {}; }

    /// By how much it pushes older ones down.
    float height() const { return height_; }
    bool isEnded() const { return isEnded_; }

    static void Describe(auto& d) {
        d.Field("lblMessage", &ToastMessage::lblMessage);
        d.Field("height", &ToastMessage::height_);
    }

    Ref<engine::Label> lblMessage;

protected:
    Action onEnded;         // for a derived toast to call,
    bool isEnded_ = false;  // and to set

private:
    float height_ = 100;
};

}  // namespace Zelkin
