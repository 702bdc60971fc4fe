// What the game does with a reply of the remote server before whoever has asked may see it.
#pragma once

#include "flow/downloads/GameDownloads.h"

namespace RemoteReply {

/// Ends in an error panel or in `onSuccess`. A reply with an "error" never comes here: its request has failed. One
/// with a value of the wrong kind throws.
void Handle(const std::string& apiKey, const Dict& reply, const Request::OnJson& onSuccess,
            const RequestUtil::OnError& onFailure);

}  // namespace RemoteReply
