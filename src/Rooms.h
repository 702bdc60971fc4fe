// Every room of the game opens itself, in its Room.cpp: it names the components that templates may use, and the static
// variables that the end of a session must put back. Opening does no other work, so the order does not matter.
#pragma once

namespace Rooms {

void EngineKit();
void Storage();
void Vocabulary();
void Model();
void Server();
void Services();
void Interface();
void InterfaceKit();
void SystemPanels();
void Scenes();
void Animation();
void Cameras();
void Effects();
void Looks();
void SceneAssets();
void Sound();
void Play();
void Cars();
void Track();
void Obstacles();
void Items();
void Hud();
void Lobby();
void LobbyParts();
void StageMap();
void CrazyMap();
void ReadyPanels();
void Results();
void RacePanels();
void WorldLists();
void Rewards();
void Shops();
void Collections();
void Settings();
void SocialPanels();

}  // namespace Rooms
