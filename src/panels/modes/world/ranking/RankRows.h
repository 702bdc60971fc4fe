// The rows of the two rankings of a stage: `AdvStageRank` on its panels, and the list on the lobby's map.
// Here are ItemAdvStageRank and ItemStageRank.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/records/DUser.h"
#include "ui/widgets/ProfilePictureSetter.h"

#include <vector>

class ItemAdvStageRank : public Component {
public:
    struct Contents {
        static void Describe(auto& d) {
            d.Field("root", &Contents::root);
            d.Field("rankLabel", &Contents::rankLabel);
            d.Field("nameLabel", &Contents::nameLabel);
            d.Field("scoreLabel", &Contents::scoreLabel);
            d.Field("picture", &Contents::picture);
        }

        Ref<Object> root;
        Ref<engine::Label> rankLabel, nameLabel, scoreLabel;
        Ref<ProfilePictureSetter> picture;
    };

    void Init(const DUser& user);
    /// Hides every layout.
    void Reset();
    /// Opens the user's profile.
    void OnClick_Detail();

    void OnCreated() override { Reset(); }

    static void Describe(auto& d) {
        d.Field("contentsList", &ItemAdvStageRank::contentsList);
        d.Field("btnDetailList", &ItemAdvStageRank::btnDetailList);
    }

    std::vector<Contents> contentsList;  // the player among the first three, anybody else, the player further down
    std::vector<Ref<engine::Button>> btnDetailList;
    DUser data;
};

/// Its labels are its children "Name", "Rank" and "Score".
class ItemStageRank : public Component {
public:
    void Init(int realIndex) { RealIndex = realIndex; }
    void SetData(const DUser& user);

    static void Describe(auto& d) {
        d.Field("nameLabel", &ItemStageRank::nameLabel);
        d.Field("rankLabel", &ItemStageRank::rankLabel);
        d.Field("scoreLabel", &ItemStageRank::scoreLabel);
    }

    Ref<engine::Label> nameLabel, rankLabel, scoreLabel;
    int RealIndex = 0;  // its place in the list's pool
};
