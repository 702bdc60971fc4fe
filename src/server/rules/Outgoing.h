// What a request has for the world outside the server, beside its reply. It leaves only after the player's records have
// been saved, and never with a refusal.
#pragma once

#include <optional>
#include <string>

/// The moment that decides what the event shop's rotating packs hold. A negative key stands for the present.
struct OfferKeys {
    int dKey = -1;  // the UTC date: 1218 on 18 December
    int mKey = -1;  // the ten minutes of that day, 0 to 143
};

struct OfferCache {
    std::optional<OfferKeys> freeBox;
    std::optional<OfferKeys> bubePacks;  // the car's and the pet's
};

/// The recording of a race that the player has run.
struct RecordedRun {
    int stageId = 0;
    int time = 0;  // milliseconds
    int carId = 0;
    int petId = 0;
    std::string data;
};

struct Outgoing {
    OfferCache newOffers;  // for the client to store, and to send back with a purchase
    bool noAds = false;
    std::optional<RecordedRun> upload;
};
