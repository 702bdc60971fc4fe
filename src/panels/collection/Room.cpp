/*
 * Registers the concrete component types of the draw and collection panels with the engine,
 * grouped by the screen they serve. Bases such as `InvenDetailInfoBase` are not listed, only the
 * types derived from them.
 */
#include "Rooms.h"
#include "panels/collection/draw/ItemModel.h"
#include "panels/collection/draw/PanelGatcha.h"
#include "panels/collection/draw/PanelResultCardpack.h"
#include "panels/collection/draw/PanelResultOverlapGatcha.h"
#include "panels/collection/inven/PanelInvenBase.h"

void Rooms::Collections() {
    using engine::RegisterComponents;
    RegisterComponents<PanelGatcha, PanelResultCardpackCar, PanelResultCardpackPet, PanelResultOverlapGatcha,
                       ItemModel>();
    // Cars and pets have matching sets of seven types, so a part added to one set usually needs
    // its twin in the other.
    RegisterComponents<PanelInvenPlimbo, InvenGroupListPlimbo, InvenGroupListItemPlimbo, InvenGroupIconPlimbo,
                       InvenGroupDetailListPlimbo, InvenGroupDetailItemSubPlimbo, InvenDetailInfoPlimbo>();
    RegisterComponents<PanelInvenPet, InvenGroupListPet, InvenGroupListItemPet, InvenGroupIconPet,
                       InvenGroupDetailListPet, InvenGroupDetailItemSubPet, InvenDetailInfoPet>();
    RegisterComponents<PanelInvenReward, InvenGroupDetailListItem, InvenDetailInfoBtn, CollectionLevelGuage,
                       CollectionLevelMark, CollectionLevelMarkItem>();
    RegisterComponents<InvenUniqueSkillDesc, InvenCollectionSkillDesc, InvenCollectionBonusDesc>();
    // Three icons for cars but two for pets, since only a car has a skill of its own.
    RegisterComponents<MyPlimboUniqueSkillIcon, MyPlimboCollectionSkillIcon, MyPlimboCollectionBonusIcon,
                       MyPetCollectionSkillIcon, MyPetCollectionBonusIcon>();
}
