// A browser inside the game's screen. This one fetches and draws nothing: it keeps its place and its history.
#pragma once

#include "engine/platform/services/Responder.h"

#include <string>
#include <vector>

namespace engine {

class WebView : public Tracked {
public:
    struct Margins {
        int left = 0, top = 0, right = 0, bottom = 0;  // pixels
    };

    /// For the pages of all views.
    static Responder& loading();

    /// A web or file address. Ends in `onLoaded` or `onError`.
    void Load(const std::string& url);
    bool canGoBack() const { return history_.size() > 1; }
    void GoBack();
    std::string url() const { return history_.empty() ? "" : history_.back(); }

    Margins margins;
    bool isVisible = false;

    Delegate<void(const std::string& url)> onLoaded;
    Delegate<void(const std::string& url)> onError;
    Delegate<void(const std::string& text)> onMessage;  // from the page to the game

private:
    std::vector<std::string> history_;
};

}  // namespace engine
