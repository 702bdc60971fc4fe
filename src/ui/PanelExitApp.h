// The panel that asks before the game quits. So far only the addresses of its promotion; empty means none.
#pragma once

#include <string>

struct PanelExitApp {
    static inline std::string urlImg, urlPage, urlLink;
};
