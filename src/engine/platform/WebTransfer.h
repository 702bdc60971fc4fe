// One web request from sending to its answer, which arrives at the top of a later frame. Destroying it cancels it.
//
//     WebTransfer transfer(request);
//     while (!transfer.isDone()) co_await NextFrame();
#pragma once

#include "engine/platform/WebTransport.h"

namespace engine {

class WebTransfer : public Tracked {
public:
    explicit WebTransfer(const WebRequest& request);

    bool isDone() const { return !line_; }
    /// 0 to 1; it stays 0 while the length of the answer is unknown.
    float progress() const { return line_ ? line_->progress : 1; }
    /// Empty until it is done.
    const WebAnswer& answer() const { return answer_; }

    /// The loop's call.
    static void PollAll();

private:
    void Poll();

    std::unique_ptr<WebTransport::Line> line_;
    double deadline_;  // on the real clock
    WebAnswer answer_;
};

}  // namespace engine
