// Where the player is, and what the interface has to tell them.
#pragma once

#include "engine/base/Enum.h"

/// The scenes; the last three are runs.
NAMED_ENUM(TYPE_SCENE, None = -1, Splash, Intro, Tutorial, Title, Lobby, GameAdventure, GameRace, GameCrazy);

/// The parts of the lobby. The number is an index into the lobby's lists.
NAMED_ENUM(LobbySceneType, None = -1, Home, Stage, Crazy, Race, Common, Count);

/// Which highlight a tutorial switches on.
NAMED_ENUM(TutorialFocusType, None = -1, InGame, Count);

/// Why a request failed: what error callbacks receive and the error panel explains.
NAMED_ENUM(TYPE_ERROR_MSG, none, offline, maintenance, server, abusing, unauthorized, badRequest, restart, store,
           purchase, reqTimeout);
