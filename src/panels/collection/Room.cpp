#include "Rooms.h"
#include "panels/collection/inven/PanelInvenBase.h"

void Rooms::Collections() {
    using engine::RegisterComponents;
    RegisterComponents<PanelInvenPlimbo, InvenGroupListPlimbo, InvenGroupListItemPlimbo, InvenGroupIconPlimbo,
                       InvenGroupDetailListPlimbo, InvenGroupDetailItemSubPlimbo, InvenDetailInfoPlimbo>();
    RegisterComponents<PanelInvenPet, InvenGroupListPet, InvenGroupListItemPet, InvenGroupIconPet,
                       InvenGroupDetailListPet, InvenGroupDetailItemSubPet, InvenDetailInfoPet>();
    RegisterComponents<PanelInvenReward, InvenGroupDetailListItem, InvenDetailInfoBtn, CollectionLevelGuage,
                       CollectionLevelMark, CollectionLevelMarkItem>();
    RegisterComponents<InvenUniqueSkillDesc, InvenCollectionSkillDesc, InvenCollectionBonusDesc>();
    RegisterComponents<MyPlimboUniqueSkillIcon, MyPlimboCollectionSkillIcon, MyPlimboCollectionBonusIcon,
                       MyPetCollectionSkillIcon, MyPetCollectionBonusIcon>();
}
