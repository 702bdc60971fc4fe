/*
 * Draws a crazy chapter's card from its record and turns a click into an event, with a separate
 * one for a closed card. The chapter's state decides the picture's colour, the lock, the star
 * condition and the labels.
 */
#include "panels/modes/world/crazy/ItemCrazyWorld.h"

#include "constants/TemplateUtil.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "storage/tables/Tables.h"

using enum CrazyChapterState;

bool ItemCrazyWorld::IsCurChapter() const {
    return IsSame(G.LOBBY_CRA->id);
}

void ItemCrazyWorld::OnClick_Card() {
    const Data& chapter = dataAs<Data>();
    // The closing card keeps the state None, so testing for Lock alone would treat it as open.
    const bool isClosed = chapter.notReady || chapter.state == Lock;
    G.DispatchEvent(isClosed ? EventCreator::ClickCrazyWorldItemLock(GetDataID())
                             : EventCreator::ClickCrazyWorldItem(GetDataID()));
}

void ItemCrazyWorld::ShowChapter() {
    const Data& chapter = dataAs<Data>();
    const bool isLocked = chapter.state == Lock;
    ShowPicture(TemplateUtil::GetCrazyWorldImg(chapter.chapterID), "lobbykit/crazy", !isLocked);
    lockObj->SetActive(isLocked);
    clearObj->SetActive(chapter.state == Clear);
    condition->SetActive(isLocked);
    if (isLocked) {
        const int stars = TableCrazy::instance().GetChapterInfo(chapter.chapterID)->unlockParam;
        // The number is wrapped in colour markup: 12 stars become "[F3E52C]12[-]" inside the
        // translated sentence.
        lblCondition->SetText(Format(Localization2::Get("@AD_0160"), fmt::format("[F3E52C]{}[-]", stars)));
    }

    // A locked chapter still shows its name and hides just its number.
    nameObj->SetActive(chapter.state != None);
    nameLabel->SetText(chapter.chapterName);
    noLabel->object().SetActive(!isLocked);
    noLabel->SetText(fmt::format("{} #{}", Localization2::Get("@CT_0021A"), chapter.chapterID));
}
