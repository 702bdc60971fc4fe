#include "model/DRequestParam.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/text/Format.h"
#include "model/records/Reading.h"
#include "model/settings/UserStorage.h"

using Reading::ReadOr;

DRequestParam::DRequestParam() {
    if (defaultParam.isDirty || defaultParam.uid != UserStorage::User::userId()) defaultParam.Reset();
    encParam_ = defaultParam.ToString();
}

DRequestParam DRequestParam::Clone() const {
    DRequestParam clone = *this;
    clone.kvParams_ = Dict();
    for (const auto& [key, value] : kvParams_) clone.kvParams_.Set(key, value);
    return clone;
}

void DRequestParam::Add(std::string_view key, Value value) {
    encParam_ += Format(DRequestDefaultParam::KV_FORMAT, key, value.AsText());
    kvParams_.Set(key, std::move(value));
}

Value DRequestParam::Get(std::string_view key) const {
    return Has(key) ? kvParams_[key] : Value();
}

int DRequestParam::GetAsInt(std::string_view key, int defaultValue) const {
    return ReadOr(kvParams_, key, defaultValue);
}

float DRequestParam::GetAsFloat(std::string_view key, float defaultValue) const {
    return ReadOr(kvParams_, key, defaultValue);
}

std::string DRequestParam::GetAsString(std::string_view key, std::string defaultValue) const {
    return ReadOr(kvParams_, key, std::move(defaultValue));
}

const engine::WebForm& DRequestParam::ToForm() {
    wwwParam_.AddField("_p", ConvertUtil::Encode(encParam_));
    return wwwParam_;
}

std::string DRequestParam::ToString() const {
    std::string text;
    for (const auto& [key, value] : kvParams_) text += fmt::format("{}={} , ", key, value.AsText());
    return text;
}
