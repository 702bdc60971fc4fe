// What carries web requests. This class itself reaches no network: it finds no server, unless a test plays one.
// Whether the machine is offline is for `Device` alone to say.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/platform/WebForm.h"

#include <map>
#include <memory>

namespace engine {

struct WebRequest {
    std::string url;              // http or https
    std::optional<WebForm> form;  // makes it a POST
    std::map<std::string, std::string> headers;
    double timeOut = 0;               // real seconds; 0 is none
    size_t largestAnswer = 64 << 20;  // bytes
};

struct WebAnswer {
    /// The server has spoken. Any status but 2xx is an error.
    static WebAnswer FromServer(int status, std::string body = "");

    bool isGood() const { return error.empty(); }

    int status = 0;  // 0 when no whole answer came; a time-out counts as 408
    std::string body;
    std::string error;  // begins with the status when there is one: "503 from the server"
};

class WebTransport {
public:
    /// One request on its way. Destroying it hangs up.
    struct Line {
        virtual ~Line() = default;

        float progress = 0;  // 0 to 1
        std::optional<WebAnswer> answer;
    };

    virtual ~WebTransport() = default;

    static WebTransport& Get();
    static void Use(std::unique_ptr<WebTransport> transport);

    virtual std::unique_ptr<Line> Open(const WebRequest& request);
    /// Moves the open lines on.
    virtual void Poll() {}

    /// Plays every server in tests, the `ExampleHosts` too. None is a server that never answers.
    Delegate<std::optional<WebAnswer>(const WebRequest&)> script;
};

}  // namespace engine
