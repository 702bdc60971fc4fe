// Stops the build when a packaged template, or a rule for a family of them, names a component class that no room has
// registered.
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"

using namespace engine;

namespace {

int ReportUnknownClasses(const Node& node) {
    int count = 0;
    for (const Node& item : node.items) {
        const bool isWritten = item.key.find("$(") == item.key.npos;  // one with a parameter is known only at loading
        if (node.key == "components" && isWritten && !FindComponentClass(item.key.substr(0, item.key.find('#')))) {
            item.Report(fmt::format("there is no component class '{}': a Room.cpp must register it", item.key));
            ++count;
        }
        count += ReportUnknownClasses(item);
    }
    return count;
}

}  // namespace

/// Folders given as arguments are laid over the package.
int main(int argc, char** argv) {
    OpenRooms();
    for (int i = 1; i < argc; ++i) Package::AddFolder(argv[i]);

    std::vector<std::string> files = Package::List("templates/");
    files.emplace_back("settings/TemplateRules.yaml");
    int mistakes = 0;
    for (const std::string& file : files) {
        const bool isSound = ReportingMistakes([&] { mistakes += ReportUnknownClasses(*Package::ReadContent(file)); });
        if (!isSound) ++mistakes;
    }
    EndSession();
    return mistakes == 0 ? 0 : 1;
}
