/*
 * Shows the notice of a new crazy chapter and holds up the result sequence until it is closed.
 * Init prepares it hidden, PlayAct shows it and keeps the callback, and OnClick_Close runs that
 * callback.
 */
#include "panels/modes/result/adventure/PanelCrazyOpen.h"

#include "constants/TemplateUtil.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"

void PanelCrazyOpen::Init(int crazyID) {
    object().SetActive(false);
    const RowCrazyChapter* chapter = TableCrazy::instance().GetChapterInfo(crazyID);
    if (!chapter) return Log::Warn("there is no crazy chapter {} to announce", crazyID);

    isCrazyOpen_ = true;
    Zelkin::ResourceAssetProvider::SetTexture(cubeTexture, TemplateUtil::GetCrazyWorldImg(crazyID), "lobbykit/crazy");
    lblOpenCondition->SetText(Format(Localization2::Get("@AD_0160"), chapter->unlockParam));
    btnClose->onClick.Set({this, &PanelCrazyOpen::OnClick_Close});
}

void PanelCrazyOpen::PlayAct(Action onEnd) {
    if (!isCrazyOpen_) return onEnd();
    onEnd_ = std::move(onEnd);
    object().SetActive(true);
}

void PanelCrazyOpen::OnClick_Close() {
    isCrazyOpen_ = false;
    object().SetActive(false);
    // Empties `onEnd_` before the call, so whatever the callback stores there is not wiped
    // afterwards.
    std::exchange(onEnd_, {})();
}
