#include "engine/platform/WebTransfer.h"

#include "engine/base/Session.h"
#include "engine/platform/ExampleHosts.h"
#include "engine/time/Time.h"

#include <strings.h>

#include <cmath>

namespace engine {
namespace {

struct Running : std::vector<Ref<WebTransfer>> {};

bool IsOneLine(std::string_view text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos;
}

/// Why the request must not be sent; null when it may.
const char* Objection(const WebRequest& request) {
    const char* url = request.url.c_str();
    bool isWeb = strncasecmp(url, "http://", 7) == 0 || strncasecmp(url, "https://", 8) == 0;
    if (!isWeb || !IsOneLine(request.url)) return "not an http or https address";
    for (const auto& [name, value] : request.headers) {
        if (!IsOneLine(name + value)) return "a header holds a line break";
    }
    return nullptr;
}

}  // namespace

WebTransfer::WebTransfer(const WebRequest& request)
    : deadline_(request.timeOut > 0 ? Time::Now(Clock::real) + request.timeOut : INFINITY) {
    if (const char* objection = Objection(request)) {
        line_ = std::make_unique<WebTransport::Line>();
        line_->answer = {.error = objection};
    } else if (ExampleHosts::Own(request.url) && !WebTransport::Get().script) {
        line_ = std::make_unique<WebTransport::Line>();
        line_->answer = ExampleHosts::Get().Answer(request);
    } else {
        line_ = WebTransport::Get().Open(request);
    }
    PerSession<Running>().push_back(this);
}

void WebTransfer::PollAll() {
    Running& running = PerSession<Running>();
    std::erase_if(running, [](const Ref<WebTransfer>& transfer) { return !transfer || transfer->isDone(); });
    if (running.empty()) return;
    WebTransport::Get().Poll();
    for (const Ref<WebTransfer>& transfer : running) transfer->Poll();
}

void WebTransfer::Poll() {
    if (!line_->answer && Time::Now(Clock::real) < deadline_) return;
    answer_ = std::move(line_->answer).value_or(WebAnswer{.status = 408, .error = "408 no answer in time"});
    line_.reset();
}

}  // namespace engine
