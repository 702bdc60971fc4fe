// What every request begins with: the client's version, the user and the device.
#pragma once

#include "engine/platform/WebForm.h"

#include <string>

class DRequestDefaultParam {
public:
    static constexpr char CUI_FORMAT[] = "{0}@{1}@{2}@{3}@{4}@{5}@{6}@{7}@{8}@{9}@{10}@{11}@{12}@{13}";
    static constexpr char KV_FORMAT[] = "&{0}={1}";

    // Whoever changes one of these sets `DRequestParam::defaultParam.isDirty`.
    static inline std::string USER_TYPE, DEVICE, OS, MARKET, CURRENCY, COUNTRY, LANGUAGE, TZ_OFFSET, TZ_ID;
    static inline std::string AD_ID, PUSH_ID;
    static inline std::string PF_TYPE, PF_ID;  // the identity that is signed in: the device's or the game service's
    static inline std::string PF_DEVICE_TYPE, PF_DEVICE_ID, PF_GAME_TYPE, PF_GAME_ID, PF_FRIEND_TYPE, PF_FRIEND_ID;
    static inline std::string TOKEN;
    static inline int NONCE = 0;

    /// The three identities, as the login sends them.
    static std::string PLATFORMS();

    /// Builds the text anew.
    void Reset();
    void CreateUserInfo();

    /// The text as it was last built.
    const std::string& ToString() const { return encParam_; }
    /// The text, brought up to date and enciphered, as the field "_p".
    engine::WebForm ToForm();

    std::string cui;  // the user info
    std::string uid;  // whom the text was built for
    bool isDirty = false;

private:
    std::string encParam_;
};
