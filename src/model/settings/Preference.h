// What the rows of UserStorage.h are made of: constants that stand for one stored value each. `push()` reads it and
// `push.Set(false)` writes it. Reading a missing value stores its default; a tampered one reads as the default.
#pragma once

#include <string>
#include <vector>

namespace Preference {

struct Flag {
    bool operator()() const;
    void Set(bool value) const;

    const char* key;
    bool otherwise = false;
};

struct Number {
    int operator()() const;
    void Set(int value) const;

    const char* key;
    int otherwise = 0;
};

struct Text {
    std::string operator()() const;
    void Set(const std::string& value) const;

    const char* key;
};

struct Numbers {
    std::vector<int> operator()() const;
    void Set(const std::vector<int>& values) const;

    const char* key;
    size_t zerosOtherwise = 0;
};

struct Texts {
    std::vector<std::string> operator()() const;
    void Set(const std::vector<std::string>& values) const;

    const char* key;
};

/// One that is used like the others but does more than store its value.
template <class T>
struct Computed {
    T operator()() const { return get(); }

    T (*get)();
    void (*Set)(T value);
};

}  // namespace Preference
