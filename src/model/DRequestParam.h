// The arguments of one request. The local server reads them back by name; for a remote one they also make a text in
// query form, in which nothing is escaped: a sender of free text escapes it first.
#pragma once

#include "Common.h"
#include "model/DRequestDefaultParam.h"

#include <string>
#include <string_view>

class DRequestParam {
public:
    static inline DRequestDefaultParam defaultParam;

    /// Begins with the default part as it stands now.
    DRequestParam();
    /// A plain copy would see what is added to the original later.
    DRequestParam Clone() const;

    /// A text or a number. Added again, a key has the new value, while the text holds both.
    void Add(std::string_view key, Value value);

    /// A value that is an empty text counts as missing.
    bool Has(std::string_view key) const { return kvParams_.Has(key); }
    /// Null when missing.
    Value Get(std::string_view key) const;
    // The first two throw `FormatError` for a value that is no such number.
    int GetAsInt(std::string_view key, int defaultValue = 0) const;
    float GetAsFloat(std::string_view key, float defaultValue = 0) const;
    std::string GetAsString(std::string_view key, std::string defaultValue = "") const;

    /// For fields that travel beside the text.
    engine::WebForm& form() { return wwwParam_; }
    /// Completes the form with the enciphered text as the field "_p".
    const engine::WebForm& ToForm();
    /// For the log.
    std::string ToString() const;

private:
    std::string encParam_;
    engine::WebForm wwwParam_;
    Dict kvParams_;
};
