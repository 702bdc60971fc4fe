#include "lobby/openers/PanelReviewInduction.h"

#include "model/PlimboUtil.h"
#include "services/store/RateControl.h"
#include "storage/EncryptedPrefs.h"

#include <algorithm>

namespace {

constexpr char ReviewConfirmed[] = "_REVIEW_CONFIRMED";
constexpr char ReviewOpenedChapters[] = "_REVIEW_OPENED_CHAPTERS";

}  // namespace

bool PanelReviewInduction::CanOpen(int stageId) {
    if (Zelkin::EncryptedPrefs::GetInt(ReviewConfirmed) == 1) return false;
    const std::vector<int> chapters = Zelkin::EncryptedPrefs::GetIntArray(ReviewOpenedChapters);
    return std::ranges::count(chapters, PlimboUtil::GetChapterID(stageId)) == 0;
}

void PanelReviewInduction::AddOpenedChapter(int stageId) {
    Zelkin::EncryptedPrefs::AddIntArray(ReviewOpenedChapters, PlimboUtil::GetChapterID(stageId), true);
}

void PanelReviewInduction::SetConfirmed() {
    Zelkin::EncryptedPrefs::SetInt(ReviewConfirmed, 1);
}

void PanelReviewInduction::Init(Action onClose) {
    onClose_ = std::move(onClose);
    StartTweenDelay();
}

void PanelReviewInduction::Close() {
    animStars->Stop();
    DestroyWithTween();
    std::exchange(onClose_, {})();
}

void PanelReviewInduction::OnClick_Yes() {
    SetConfirmed();
    Zelkin::RateControl::instance().ShowPrompt();
    Close();
}

void PanelReviewInduction::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    AddClick(btnClose, &PanelReviewInduction::Close);
    for (int stars = 1; const Ref<engine::Button>& button : btnStars) {
        button->onClick.Set({this, [this, stars] { Rate(stars); }});
        ++stars;
    }
}

// While the stars light up the player may still choose another.
void PanelReviewInduction::Rate(int stars) {
    animStars->Play(fmt::format("LAni_review_star{:02}", stars), {this, [this, stars] { OnRated(stars); }});
}

void PanelReviewInduction::OnRated(int stars) {
    if (stars >= starsForOpenReview) return OnClick_Yes();
    if (stars <= starsForIgnoire) SetConfirmed();
    Close();
}
