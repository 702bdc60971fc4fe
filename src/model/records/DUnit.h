// Cars and pets. A reply names them by product id; the rest is injected from the game database.
#pragma once

#include "Common.h"

#include <string>

struct DUnit {
    int pid = 0;  // product id
    int mid = 0;  // model number
    int grade = 0;
    int group = 0;          // its collection; 0: none
    int order = 0;          // in lists
    bool isReward = false;  // it is the prize for completing that collection
    std::string name, descLong, descShort, descGet;
};

struct DCar : DUnit {
    DCar() = default;
    DCar(int pid, bool inject) { Init(pid, inject); }
    DCar(const Dict& json, bool inject);
    DCar(std::string_view jsonText, bool inject);

    void Init(int pid, bool inject);
    DCar Clone() const { return *this; }
    std::string ToString() const;

    std::string abIcon;  // of its ability
    int scoreItemId = 0;
};

struct DPet : DUnit {
    DPet() = default;
    DPet(int pid, bool inject) { Init(pid, inject); }
    DPet(const Dict& json, bool inject);
    DPet(std::string_view jsonText, bool inject);

    void Init(int pid, bool inject);
    DPet Clone() const { return *this; }
    std::string ToString() const;
};
