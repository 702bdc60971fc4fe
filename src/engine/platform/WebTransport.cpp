#include "engine/platform/WebTransport.h"

#include "engine/base/Session.h"

namespace engine {
namespace {

struct ChosenTransport {
    std::unique_ptr<WebTransport> transport = std::make_unique<WebTransport>();
};

}  // namespace

WebAnswer WebAnswer::FromServer(int status, std::string body) {
    return {status, std::move(body), status / 100 == 2 ? "" : std::to_string(status) + " from the server"};
}

WebTransport& WebTransport::Get() {
    return *PerSession<ChosenTransport>().transport;
}

void WebTransport::Use(std::unique_ptr<WebTransport> transport) {
    PerSession<ChosenTransport>().transport = std::move(transport);
}

std::unique_ptr<WebTransport::Line> WebTransport::Open(const WebRequest& request) {
    auto line = std::make_unique<Line>();
    line->answer = script ? script(request) : WebAnswer{.error = "no server can be reached"};
    return line;
}

}  // namespace engine
