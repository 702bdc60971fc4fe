/*
 * Installs one function that answers web requests on this machine: an upload gets a bare 200, and
 * the race version address gets the packaged file's name.
 */
#include "services/ExampleSite.h"

#include "engine/platform/ExampleHosts.h"
#include "model/settings/GameSettings.h"

namespace ExampleSite {
namespace {

using engine::WebAnswer;

bool IsUpload(const engine::WebRequest& request) {
    return request.form &&
           std::ranges::any_of(request.form->fields, [](auto& field) { return field.fileName.has_value(); });
}

std::optional<WebAnswer> Serve(const engine::WebRequest& request) {
    if (IsUpload(request)) return WebAnswer::FromServer(200);
    const GameSettings& settings = GameSettings::instance();
    // The query is cut off before comparing; without a '?', `find` gives npos and `substr` keeps
    // the whole address.
    if (request.url.substr(0, request.url.find('?')) != settings.raceHost + "/" + settings.raceVersionFilename)
        return {};
    return WebAnswer::FromServer(200, settings.embededRaceDataFilename);
}

}  // namespace

void Open() {
    engine::ExampleHosts::Get().serve = Serve;
}

}  // namespace ExampleSite
