// The one place where the local server reaches into the client: its global records, its settings and its events.
#pragma once

#include "server/GSApiImpl.h"

#include <optional>

struct Outgoing;
struct RacerName;
struct UAccountData;

namespace ClientRecords {

/// Makes the player's own record. A new account, or a client that knows of none, starts from the default settings, but
/// for the sound and the picture: they may have been chosen on the title.
void SignIn(int uid, bool isNewAccount);

/// The device knows that the ads have been paid away.
bool HasNoAds();

/// What is not given stays. The flags live in the client's settings only.
void SetAlarmStatus(std::optional<int> sms, std::optional<int> push, std::optional<int> isPublic);

/// Brings the player's record, wallet, keys, tickets and wheel up to date. Nothing while nobody is signed in.
void Publish(const UAccountData& account);

/// The device's country and the name at the game services.
RacerName MyRacerName();

/// Stores the keys of new offers, switches ads off, uploads the ghost: whichever the request has asked for.
void Deliver(const Outgoing& outgoing);

/// A notice that progress cannot be saved. False in a scene without an interface to show it in, and on the way in,
/// where the next scene would cover it at once.
bool TellOfFailedSave();

/// Applies the keys that any reply may carry, calls `onSuccess`, and then tells the scene that a request is complete.
void FlushRequest(const Dict& reply, const GSApiImpl::OnSuccess& onSuccess);

}  // namespace ClientRecords
