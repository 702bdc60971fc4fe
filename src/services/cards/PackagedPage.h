// The short texts that stand for the game's web pages and its store page.
#pragma once

#include <string_view>

struct PackagedPage {
    /// By the last word of the address's path: "https://plimbo.example/en/terms.txt" gives the terms. An address that
    /// has no page gives one that says so.
    static const PackagedPage& For(std::string_view url);

    std::string_view word;
    const char* title;  // these two are keys
    const char* text;
    const char* icon;
};
