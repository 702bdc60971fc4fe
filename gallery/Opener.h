// A step `do NAME WORDS` of an entry, for what no tap can bring about. Any file in gallery/openers may add some:
//
//     const Opener needCoin("needCoin", [](const std::string&) { OpenPopup<PanelNeedCoin>(needCoin)->Init(500); });
#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>

struct Opener {
    using Open = std::function<void(const std::string& words)>;

    Opener(const std::string& name, Open open) {
        if (!All().emplace(name, std::move(open)).second) throw std::logic_error("two openers are called " + name);
    }

    static std::map<std::string, Open>& All() {
        static std::map<std::string, Open> all;
        return all;
    }
};
