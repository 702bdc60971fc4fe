// A game account that the login found for this device, and the platform identities linked to it.
#pragma once

#include "Common.h"
#include "services/social/SocialControlBridge.h"

#include <map>
#include <string>
#include <vector>

struct DAccountPlatform {
    DAccountPlatform(int uid, std::string pt, std::string pid);
    DAccountPlatform(int uid, const Dict& json);

    std::string ToString() const;

    int uid;          // of the account
    std::string pt;   // platform type code
    std::string pid;  // the user's id on that platform
    bool isActive = false;
    SocialControlBridge::SocialServiceType socialType;
};

struct DAccount {
    DAccount() = default;
    explicit DAccount(const Dict& json) { UpdateByJson(json); }

    static std::vector<DAccount> Parse(const List& list);
    void UpdateByJson(const Dict& json);

    bool isNew() const { return uid == -1; }
    /// It belongs to one of this device's three identities.
    bool isConnected() const;
    SocialControlBridge::SocialServiceType socialType() const { return SocialControlBridge::GetSocialType(pt); }

    bool Equals(const DAccount& other) const { return uid == other.uid; }
    std::string ToString() const;

    bool active = false;
    int uid = 0;
    int lastLogin = 0;
    std::string status;  // "N" normal, "U" to be deleted, "S" dormant, "B" banned, "P" and "E" sanctioned
    int expire = 0;      // seconds from `updated` until that state ends; 0: it does not
    float updated = 0;
    std::map<SocialControlBridge::SocialServiceType, DAccountPlatform> platforms;
    std::string pt, pid;
    std::string nick, face;
    int stage = 0, coin = 0, cube = 0;
};
