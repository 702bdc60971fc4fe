// The settings of this build of the game. So far only its version.
#pragma once

#include "enginekit/SingletonSO.h"

#include <string>

struct VQSettings : SingletonSO<VQSettings> {
    static void Describe(auto& d) { d.Field("version", &VQSettings::version); }

    std::string version = "0.0.0";
};
