#include "model/settings/Preference.h"

#include "storage/EncryptedPrefs.h"

namespace Preference {

namespace Store = Zelkin::EncryptedPrefs;

bool Flag::operator()() const {
    return Store::GetBool(key, otherwise);
}

void Flag::Set(bool value) const {
    Store::SetBool(key, value);
}

int Number::operator()() const {
    return Store::GetInt(key, otherwise);
}

void Number::Set(int value) const {
    Store::SetInt(key, value);
}

std::string Text::operator()() const {
    return Store::GetString(key, "");
}

void Text::Set(const std::string& value) const {
    Store::SetString(key, value);
}

std::vector<int> Numbers::operator()() const {
    return Store::GetIntArray(key, 0, zerosOtherwise);
}

void Numbers::Set(const std::vector<int>& values) const {
    Store::SetIntArray(key, values);
}

std::vector<std::string> Texts::operator()() const {
    return Store::GetStringArray(key);
}

void Texts::Set(const std::vector<std::string>& values) const {
    Store::SetStringArray(key, values);
}

}  // namespace Preference
