#include "Boot.h"

#include "Rooms.h"
#include "core/BuildSettings.h"
#include "engine/object/Scene.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/login/GSLogin.h"
#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "play/Milestones.h"
#include "scenes/SceneChanger.h"
#include "services/ExampleSite.h"
#include "services/cards/ServiceCard.h"
#include "storage/WorkingCopies.h"

void Launch(const std::optional<std::string>& scene) {
    Boot();
    ServiceCard::SwitchOn();
    NoteMilestones();
    WorkingCopies::DropOutdated();
    G.InitEngineSetting();
    scene ? engine::Scene::Load(*scene) : SceneChanger::ChangeToSplash();
}

void Boot() {
    OpenRooms();

    // Every guarded preference depends on these two. The layers and the constants are read when first asked for.
    Zelkin::DeviceUtil::GetUniqueIdentifier();
    BuildSettings::Get();

    G.Boot();
    ExampleSite::Open();
    GSStatus::impl();  // sets the hosts in `G` and `Constants`, and clears the notices
    GSLogin::impl();
}

void OpenRooms() {
    Rooms::EngineKit();
    Rooms::Storage();
    Rooms::Vocabulary();
    Rooms::Model();
    Rooms::Server();
    Rooms::Services();
    Rooms::Interface();
    Rooms::InterfaceKit();
    Rooms::SystemPanels();
    Rooms::Scenes();
    Rooms::Animation();
    Rooms::Cameras();
    Rooms::Effects();
    Rooms::Looks();
    Rooms::SceneAssets();
    Rooms::Sound();
    Rooms::Play();
    Rooms::Cars();
    Rooms::Track();
    Rooms::Obstacles();
    Rooms::Items();
    Rooms::Hud();
    Rooms::Lobby();
    Rooms::LobbyParts();
    Rooms::StageMap();
    Rooms::CrazyMap();
    Rooms::ReadyPanels();
    Rooms::Results();
    Rooms::RacePanels();
    Rooms::WorldLists();
    Rooms::Rewards();
    Rooms::Shops();
    Rooms::Collections();
    Rooms::Settings();
    Rooms::SocialPanels();
}
