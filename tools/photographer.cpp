// Takes the pictures of cars, pets and landmarks for the packaged folder, all by the rule in templates/Studio.yaml.
//
//     photographer LIST ALBUM PACKAGE
//
// LIST comes from list_photographs.py. The folder ALBUM keeps each picture under a fingerprint of all that it shows,
// so only a model that has changed is drawn again, and models that look alike are drawn once.
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/base/Log.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"

#include <fstream>
#include <set>
#include <span>
#include <sstream>

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr float Margin = 1.06f;

struct Shot {
    /// An island fills a page; all else goes on cards.
    int pixels() const { return picture.starts_with("lobbykit/") ? 512 : 256; }

    std::string picture, model, part;
};

std::vector<Shot> ReadShots(const fs::path& list) {
    std::ifstream file(list);
    if (!file) throw std::runtime_error(fmt::format("cannot read {}", list.string()));
    std::vector<Shot> shots;
    for (std::string line; std::getline(file, line);) {
        Shot& shot = shots.emplace_back();
        std::istringstream(line) >> shot.picture >> shot.model >> shot.part;
    }
    return shots;
}

/// The whole model stands in for a part that it lacks.
Ref<Object> Pose(const Shot& shot) {
    const Ref<Object> model = Templates::Load(shot.model);
    const Ref<Object> part = shot.part.empty() ? nullptr : model->FindBelow(shot.part);
    return (part ? part : model)->Instantiate();
}

std::vector<Ref<MeshRenderer>> MeshesOf(Object& subject) {
    std::vector<Ref<MeshRenderer>> meshes = subject.GetAllBelow<MeshRenderer>();
    std::erase_if(meshes, [](const Ref<MeshRenderer>& each) { return !each->enabled() || !each->mesh; });
    return meshes;
}

std::string Fingerprint(Object& subject, int pixels) {
    std::string seen = Package::Read("templates/Studio.yaml").value_or("") + fmt::format("{} {}", pixels, Margin);
    const auto add = [&]<class T>(std::span<const T> items) {
        seen.append(reinterpret_cast<const char*>(items.data()), items.size_bytes());
    };
    for (const Ref<MeshRenderer>& each : MeshesOf(subject)) {
        const Material& material = *each->sharedMaterial();
        add(std::span(each->mesh->vertices()));
        add(std::span(each->mesh->indices()));
        add(std::span(&each->object().localToWorld(), 1));
        add(std::span(&material.color, 1));
        if (material.texture) add(material.texture->image().pixels());
        seen += material.shader.name;
    }
    return fmt::format("{:016x}.png", std::hash<std::string>()(seen));
}

/// Moves the camera, without turning it, until the subject fills the frame.
void Aim(Camera& camera, Object& subject) {
    const Quat turn = camera.object().rotation();
    std::optional<Bounds> seen;
    for (const Ref<MeshRenderer>& each : MeshesOf(subject)) {
        for (const Mesh::Vertex& vertex : each->mesh->vertices()) {
            const Bounds point{glm::inverse(turn) * each->object().ToWorld(vertex.position), Vec3(0)};
            seen ? seen->Include(point) : void(seen = point);
        }
    }
    if (!seen) throw std::runtime_error(fmt::format("'{}' has nothing to photograph", subject.name));
    camera.object().SetPosition(turn * seen->center);
    camera.orthographicSize = std::max(seen->extents.x, seen->extents.y) * Margin;
    camera.far = seen->extents.z * Margin + 1;
    camera.near = -camera.far;
}

class Studio {
public:
    void Photograph(Object& subject, int pixels, const fs::path& file) {
        if (!camera_) {  // most runs find every picture in the album, and need no display
            Window::OpenOffScreen();
            camera_ = Templates::Load("Studio")->Instantiate()->Get<Camera>();
        }
        Aim(*camera_, subject);
        const fs::path aside = fs::path(file) += ".new";
        std::ofstream stream(aside, std::ios::binary);
        stream << Display::Get().Photograph({camera_}, glm::ivec2(pixels)).EncodePng() << std::flush;
        if (!stream) throw std::runtime_error(fmt::format("cannot write {}", aside.string()));
        fs::rename(aside, file);
    }

private:
    Ref<Camera> camera_;
};

void RemoveAllBut(const fs::path& folder, const std::set<fs::path>& kept) {
    for (const auto& file : fs::directory_iterator(folder)) {
        if (!kept.contains(file)) fs::remove(file);
    }
}

void Work(const fs::path& list, const fs::path& album, const fs::path& package) {
    Package::AddFolder(package);
    fs::create_directories(album);
    Studio studio;
    std::set<fs::path> prints;
    for (const Shot& shot : ReadShots(list)) {
        const Ref<Object> subject = Pose(shot);
        const fs::path print = *prints.insert(album / Fingerprint(*subject, shot.pixels())).first;
        if (!fs::exists(print)) studio.Photograph(*subject, shot.pixels(), print);
        subject->DestroyNow();

        const fs::path picture = package / "pictures" / (shot.picture + ".png");
        fs::create_directories(picture.parent_path());
        fs::copy_file(print, picture, fs::copy_options::overwrite_existing);
    }
    RemoveAllBut(album, prints);
}

}  // namespace

int main(int argc, char** argv) {
    // Missing models and the game's own components, which this program does not know, are not its business.
    Log::PrintFrom(Log::Level::exception);
    int exitCode = 0;
    try {
        if (argc != 4) throw std::runtime_error("give LIST ALBUM PACKAGE");
        Work(argv[1], argv[2], argv[3]);
    } catch (const std::exception& error) {
        fmt::print(stderr, "photographer: {}\n", error.what());
        exitCode = 1;
    }
    EndSession();
    return exitCode;
}
