#include "model/DRequestDefaultParam.h"

#include "core/ConvertUtil.h"
#include "core/Format.h"
#include "model/UserStorage.h"
#include "scenes/VQSettings.h"

void DRequestDefaultParam::ResetStatics() {
    for (std::string* field :
         {&USER_TYPE,    &DEVICE,       &OS,         &MARKET,         &CURRENCY,     &COUNTRY, &LANGUAGE,
          &TZ_OFFSET,    &TZ_ID,        &AD_ID,      &PUSH_ID,        &PF_TYPE,      &PF_ID,   &PF_DEVICE_TYPE,
          &PF_DEVICE_ID, &PF_GAME_TYPE, &PF_GAME_ID, &PF_FRIEND_TYPE, &PF_FRIEND_ID, &TOKEN}) {
        field->clear();
    }
    NONCE = 0;
}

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
