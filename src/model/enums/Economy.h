// What the player can be given, pays with and spends. The numbers travel in replies and in saved files.
#pragma once

#include "engine/base/Enum.h"

NAMED_ENUM(TYPE_REWARD, none = 0,
           // the three currencies
           coin = 1, cube, bube,
           // keys for adventure, crazy and race, and passes that make them free for a time
           key1 = 4, key2, key3, key1FT, key2FT, key3FT, keysFT,
           // tickets that come back by themselves: daily, or for watching an ad
           spin1D = 11, spin4H, tbox1D, tbox4H, cube4H,
           // items
           booster1 = 21, booster2, booster3, revive, retryCrazy,
           // units: the reward's parameter is the product id
           car = 41, pet,
           // draws, whose parameter is a grade, and their tickets
           carGatcha = 61, petGatcha, carGatchaTicket, petGatchaTicket,
           // bought once
           noAds = 9999);

/// What a price is paid in. `cash` goes through the store, `ad` is paid by watching one.
NAMED_ENUM(TYPE_MONEY, free, coin, cube, bube, cash, ad);

/// The kinds of play keys. `all` exists only as a free-time pass.
NAMED_ENUM(TYPE_BATTERY, none = -1, normal = 1, crazy, race, all);

/// Where a rewarded video was watched, which decides its reward.
NAMED_ENUM(TYPE_AD_SCENE, battery = 1, revive, gameEnd, eventShop, spin, retryCrazy, cubeShop, advFail, rac5Fail,
           advClear, gameReady, tournament, rac2Fail, craClear, rac2Clear, rac5Clear);
