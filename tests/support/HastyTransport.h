// The real web transport holds the virtual clock back while a request is open, so a time-out would take its full time
// on the wall. This one is the real one too, but can look away while a server says nothing. Choose it after making the
// `LocalServer`.
#pragma once

#include "engine/platform/CurlTransport.h"
#include "support/Testing.h"

class HastyTransport : public engine::WebTransport {
public:
    /// Runs frames for that long. From now on nothing more is sent or heard.
    static void SitOut(double seconds) {
        dynamic_cast<HastyTransport&>(Get()).looksAway_ = true;
        RunSeconds(seconds);
    }

    std::unique_ptr<Line> Open(const engine::WebRequest& request) override { return real_->Open(request); }
    void Poll() override {
        if (!looksAway_) real_->Poll();
    }

private:
    std::unique_ptr<WebTransport> real_ = engine::MakeCurlTransport();
    bool looksAway_ = false;
};
