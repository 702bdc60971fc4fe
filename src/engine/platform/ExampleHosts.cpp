/*
 * Tells by the host alone whether an address ends in ".example", and answers requests through
 * `serve`, or with a 404 where that gives nothing.
 */
#include "engine/platform/ExampleHosts.h"

#include "engine/base/Session.h"

#include <strings.h>

namespace engine {

ExampleHosts& ExampleHosts::Get() {
    return PerSession<ExampleHosts>();
}

bool ExampleHosts::Own(std::string_view url) {
    const size_t schemeEnd = url.find("://");
    if (schemeEnd == url.npos) return false;
    std::string_view host = url.substr(schemeEnd + 3);
    host = host.substr(0, host.find_first_of("/?#"));
    host = host.substr(host.rfind('@') + 1);
    host = host.substr(0, host.find(':'));

    constexpr std::string_view ending = ".example";
    return host.size() > ending.size() && strncasecmp(host.end() - ending.size(), ending.data(), ending.size()) == 0;
}

WebAnswer ExampleHosts::Answer(const WebRequest& request) const {
    return serve(request).value_or(WebAnswer::FromServer(404));
}

}  // namespace engine
