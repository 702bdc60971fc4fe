#include "model/DRequestDefaultParam.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/text/Format.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"

std::string DRequestDefaultParam::PLATFORMS() {
    return Format("{0}|{1}@{2}|{3}@{4}|{5}", PF_DEVICE_TYPE, PF_DEVICE_ID, PF_GAME_TYPE, PF_GAME_ID, PF_FRIEND_TYPE,
                  PF_FRIEND_ID);
}

void DRequestDefaultParam::Reset() {
    CreateUserInfo();
    uid = UserStorage::User::userId();
    encParam_ = "ccv=" + VQSettings::instance().version + Format(KV_FORMAT, "cui", cui) + Format(KV_FORMAT, "uid", uid);
    isDirty = false;
}

void DRequestDefaultParam::CreateUserInfo() {
    std::string timeZone = engine::EscapeUrl(TZ_OFFSET) + "|" + TZ_ID;
    cui = Format(CUI_FORMAT, USER_TYPE, DEVICE, OS, MARKET, CURRENCY, COUNTRY, LANGUAGE, timeZone, AD_ID, PUSH_ID,
                 PF_TYPE, PF_ID, TOKEN, NONCE);
}

engine::WebForm DRequestDefaultParam::ToForm() {
    if (isDirty || encParam_.empty()) Reset();
    engine::WebForm form;
    form.AddField("_p", ConvertUtil::Encode(encParam_));
    return form;
}
