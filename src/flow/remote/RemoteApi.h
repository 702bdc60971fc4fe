// The client of a game server on the web. This game's server runs on the device (`GSApiLocal`), so nothing calls it
// yet.
#pragma once

#include "flow/downloads/GameDownloads.h"

namespace RequestUtil {

/// Posts an operation of `Constants::API` to `G.API_HOST`; any other key is itself the address. Without a host nothing
/// happens. The success callback runs after the reply has reached the records in `G`.
///
/// After every failed attempt the player is asked whether to try again, and a no leads to the title. The
/// `SYS_API_KEYS` have one attempt and no question.
void Api(const std::string& apiKey, engine::WebForm data, Request::OnJson successCallback, OnError failureCallback);
/// With the default parameters.
void Api(const std::string& apiKey, Request::OnJson successCallback, OnError failureCallback);

/// Sends a line to the server's debug log: once, and without a word to the player.
void ApiDebug(const std::string& data);

/// The last seven operations, the oldest first, each after the id of the request before it: "12:SPIN_GET".
const std::vector<std::string>& apiHistory();

}  // namespace RequestUtil
