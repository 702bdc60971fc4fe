// All that the lobby shows, in one reply. The first of a UTC day also fills the pots and moves the event on, and the
// first after a league week has ended closes it.
#pragma once

#include "server/rules/ServerRequest.h"

namespace LobbyRules {

/// For the adventure chapter and the crazy chapter on show.
Reply GetGameLobby(ServerRequest& request, int chapterId, int crazyId);
Reply GetCrazyLobby(ServerRequest& request, int crazyId);

}  // namespace LobbyRules
