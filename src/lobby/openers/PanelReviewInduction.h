// Asks for one to five stars, at most once a chapter. Whoever likes the game is taken to the store's review page; only
// three stars, or none, leave the question open for the next chapter.
#pragma once

#include "enginekit/animation/AnimationEndListener.h"
#include "ui/BasePanel.h"

class PanelReviewInduction : public BasePanel {
public:
    static bool CanOpen(int stageId);
    static void AddOpenedChapter(int stageId);
    /// Never again.
    static void SetConfirmed();

    /// `onClose` runs once, as the closing begins.
    void Init(Action onClose);
    void Close() override;
    void OnClick_Yes();

    static void Describe(auto& d) {
        using Self = PanelReviewInduction;
        BasePanel::Describe(d);
        d.Field("btnClose", &Self::btnClose);
        d.Field("btnStars", &Self::btnStars);
        d.Field("animStars", &Self::animStars);
        d.Field("starsForIgnoire", &Self::starsForIgnoire);
        d.Field("starsForOpenReview", &Self::starsForOpenReview);
    }

    Ref<engine::Button> btnClose;
    std::vector<Ref<engine::Button>> btnStars;
    Ref<Zelkin::AnimationEndListener> animStars;
    int starsForIgnoire = 2;     // or fewer
    int starsForOpenReview = 4;  // or more

protected:
    void InitPanel() override;

private:
    void Rate(int stars);
    void OnRated(int stars);

    Action onClose_;
};
