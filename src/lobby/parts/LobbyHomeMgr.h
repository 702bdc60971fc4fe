// The home island: the player's car and pet, the piggy bank's rewards, and the toys that open the shops, the draw, the
// quests, the wheel and the profile.
#pragma once

#include "lobby/parts/LobbyIslandMgr.h"

class SkillRewardItems;

class LobbyHomeMgr final : public LobbyIslandMgr {
public:
    void Init(Ref<Object> uiRoot, Ref<engine::Camera> camera);
    void SetActive(bool enabled) override;

    using LobbyIslandMgr::CreateCharacter;
    using LobbyIslandMgr::CreatePet;

    void OnClick_Shop();
    void OnClick_Gacha();
    void OnClick_Achievement();
    void OnClick_DailyReward();
    void OnClick_Home();
    void OnClick_Character();
    void OnClick_Pet();
    void OnClick_SkillRewardItems();

private:
    void InitObjectButtons();
    void ShowShadows(bool shown);

    Ref<Object> homeMap_;
    Ref<SkillRewardItems> skillRewardItems_;
};
