/*
 * Records each address in the history and the event log, then reports the outcome that the shared
 * responder gives.
 */
#include "engine/platform/services/WebView.h"

#include "engine/base/EventLog.h"

namespace engine {

Responder& WebView::loading() {
    // A type of its own keeps this responder apart from any other that is held per session.
    struct Loading : Responder {};
    return PerSession<Loading>();
}

void WebView::Load(const std::string& url) {
    // The address is added before the outcome is known, so a page that fails stays in the history.
    history_.push_back(url);
    EventLog::Note("page " + url);
    loading().Answer({this, [this, url](Outcome outcome) { (outcome == Outcome::done ? onLoaded : onError)(url); }});
}

void WebView::GoBack() {
    // The first page always stays. Going back calls neither `onLoaded` nor `onError`.
    if (canGoBack()) history_.pop_back();
}

}  // namespace engine
