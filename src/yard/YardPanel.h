// A panel of the yard's menu. It opens with its tweeners, and closes with them backwards.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/ui/Tweener.h"

class YardPanel : public Component {
public:
    void Open();
    void Close();

    static void Describe(auto& d) { d.Field("tweeners", &YardPanel::tweeners_); }

    Listeners<> onClosed;

private:
    Routine Play(bool opens);

    std::vector<Ref<engine::Tweener>> tweeners_;
};
