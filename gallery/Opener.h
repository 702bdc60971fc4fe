// A step `do NAME WORDS` of an entry, for what no tap can bring about. Any file in gallery/openers may add some:
//
//     const Opener needCoin("needCoin", [](const std::string&) { OpenPopup<PanelNeedCoin>(needCoin)->Init(500); });
#pragma once

#include <functional>
#include <map>
#include <string>

struct Opener {
    using Open = std::function<void(const std::string& words)>;

    Opener(const std::string& name, Open open) { All()[name] = std::move(open); }

    static std::map<std::string, Open>& All() {
        static std::map<std::string, Open> all;
        return all;
    }
};
