// shoot FOLDER SAMPLE...: lays the folder over the package, and leaves in it a picture of each sample in each language.
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/render/Font.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UiFonts.h"

#include <fstream>

using namespace engine;

int main(int argc, char** argv) {
    const std::filesystem::path folder = argv[1];
    Package::AddFolder(folder);
    App::Get().screenSize = {810, 1440};
    Window::OpenOffScreen();
    Templates::Load("Backdrop")->Instantiate();
    const Ref<Object> root = Templates::Load("UI/Root")->Instantiate();

    for (const std::string& language : Localization::knownLanguages()) {
        Localization::SetLanguage(language);
        for (int i = 2; i < argc; ++i) {
            const Ref<Object> sample = Templates::Load(fmt::format("Sample/{}", argv[i]))->Instantiate(root);
            for (int frame = 0; frame < 40; ++frame) RunFrame();
            std::ofstream(folder / fmt::format("{}-{}.png", language, argv[i]), std::ios::binary)
                << Display::Get().CaptureScreen().EncodePng();
            sample->DestroyNow();
        }
        UiFonts::Set(FontRole::normal, Font::Load("Korean/NormalKo"));  // for the language that comes second
        UiFonts::Set(FontRole::header, Font::Load("Korean/HeaderKo"));
    }
    EndSession();
}
