#include "track/items/FieldItemRandomBox.h"

#include "core/numbers/MathUtil.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "track/items/RandomBoxItemRepository.h"

void FieldItemRandomBox::OnActionGet(CarActor& car) {
    ctlCar = &car;
    DoGet(&car.object());
}

void FieldItemRandomBox::ProcDestroy() {
    if (const TYPE_ITEM content = DrawContent(); content != TYPE_ITEM::none) {
        // What comes out is only for show, and the effect does not wait for it.
        if (Ref<ItemBase> item = RandomBoxItemRepository::instance().GetItem(content, pos())) {
            item->DoGet(&ctlCar->object());
        }
        Report(*ctlCar, content);
    }
    ctlCar = nullptr;
    DestroyAll();
}

TYPE_ITEM FieldItemRandomBox::DrawContent() const {
    if (randomType != TYPE_RANDOM_ITEM::random) {
        // The two lists name these items alike.
        return engine::ParseEnum<TYPE_ITEM>(engine::EnumName(randomType)).value_or(TYPE_ITEM::none);
    }
    const CarSetting& setting = *ctlCar->ctlParam->setting;
    const TYPE_ITEM drawn = setting.DrawRandomItem();
    return Zelkin::MathUtil::RandomBool(setting.randomItemFailProb) ? TYPE_ITEM::none : drawn;
}
