// Stops the build when the tables or the shop name a sprite, a picture or a model that is missing.
#include "Boot.h"
#include "constants/TemplateUtil.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/base/Log.h"
#include "engine/render/Texture.h"
#include "engine/ui/SpriteArt.h"
#include "server/balance/Shops.h"
#include "storage/sql/SQLiteConnection.h"

using namespace engine;
using namespace TemplateUtil;

namespace {

/// The sprite itself, or a sprite or picture in its layers.
std::optional<std::string> MissingPartOf(const std::string& sprite) {
    // The search goes down through nested sprites and gives back the first name that fails, so a
    // caller learns the broken part and not just the sprite it asked for. It ends only where the
    // layers name no further sprite, so no sprite may contain itself.
    const auto art = SpriteArt::Find(sprite);
    if (!art) return sprite;
    for (const SpriteArt::Layer& layer : art->layers) {
        // One layer may name both a picture and a sprite; the picture is tested first, then the
        // sprite.
        if (!layer.picture.empty() && !Texture::Exists(layer.picture)) return layer.picture;
        if (layer.sprite.empty()) continue;
        if (auto missing = MissingPartOf(layer.sprite)) return missing;
    }
    return {};
}

// Gathers the names to test and counts what goes wrong. The Need methods return nothing: they
// write to the log, and the hook set in the constructor turns those lines into the count that
// decides the exit code.
class Inspection {
public:
    Inspection() {
        // The database comes out of the package, so folders laid over it must be added before an
        // Inspection is made.
        database_.Open("zelkin", Package::Read("zelkin").value());
        // Nothing else raises complaints_, so warnings from the engine itself count too. The hook
        // holds this object's address: the object must stay in place as long as anything may log.
        Log::AddHook([this](Log::Level level, const std::string&) { complaints_ += level >= Log::Level::warning; });
    }

    int complaints() const { return complaints_; }

    /// Each value of a column, once. What is then found wanting is blamed on that table.
    template <class Value>
    std::vector<Value> Each(std::string_view table, std::string_view column) {
        asker_ = fmt::format("the table {}", table);
        // The names go into the SQL as they are, so pass only fixed ones. The test against ''
        // drops empty texts and also NULL, since comparing NULL is never true; the number 0 stays
        // in.
        const Ref<SQLiteReader> rows =
            database_.Query(fmt::format("SELECT DISTINCT {0} FROM {1} WHERE {0} <> ''", column, table));
        std::vector<Value> values;
        while (rows->Read()) values.push_back(rows->Get<Value>(0));
        return values;
    }

    void Blame(std::string asker) { asker_ = std::move(asker); }

    void NeedSprite(const std::string& name) {
        if (const auto missing = MissingPartOf(name)) {
            Log::Error("{} needs the sprite '{}', but there is no '{}'", asker_, name, *missing);
        }
    }

    void NeedPicture(const std::string& path) {
        if (!Texture::Exists(path)) Log::Error("{} needs the picture '{}', which is missing", asker_, path);
    }

    /// A missing model and a missing part both say so while it is built.
    void NeedModel(const std::string& path) {
        // The result of Load is not looked at; a count that rises during the call is the sign of
        // failure. The error logged next raises it once more, which does no harm, as only zero
        // matters at the end.
        const int before = complaints_;
        Templates::Load(path);
        if (complaints_ > before) Log::Error("{} needs the model '{}', which is missing or not whole", asker_, path);
    }

private:
    SQLiteConnection database_;
    std::string asker_;
    int complaints_ = 0;
};

void InspectIcons(Inspection& look) {
    constexpr std::pair<const char*, const char*> columns[] = {
        {"RewardTypes", "icon"},          {"RaceLeagues", "icon"},          {"Cars", "ab_icon"},
        {"CarCollectionSkills", "icon1"}, {"CarCollectionSkills", "icon2"}, {"PetCollectionSkills", "icon1"},
        {"PetCollectionSkills", "icon2"},
    };
    for (const auto& [table, column] : columns) {
        for (const std::string& icon : look.Each<std::string>(table, column)) look.NeedSprite(icon);
    }
    // These sprite names are built from the number, padded to four digits: type 7 needs 'ach0007'.
    for (int type : look.Each<int>("Quests", "quest_type")) look.NeedSprite(fmt::format("ach{:04}", type));
}

void InspectUnits(Inspection& look) {
    using enum TYPE_CP_MODEL;
    for (int car : look.Each<int>("Cars", "mid")) {
        for (auto use : {lobby, panel, actor}) look.NeedModel(GetCarModel(car, use));
        look.NeedModel(GetScoreItem(car));
        look.NeedPicture("image/car/" + GetCarImg(car));
        look.NeedPicture("image/car/" + GetCarDefaultProfileImg(car));
    }
    for (int pet : look.Each<int>("Pets", "mid")) {
        // Pets are tested for two uses, cars for three: there is no lobby model here.
        for (auto use : {panel, actor}) look.NeedModel(GetPetModel(pet, use));
        look.NeedPicture("image/pet/" + GetPetImg(pet));
    }
    for (int group : look.Each<int>("CarCollections", "group_id")) {
        look.NeedPicture("image/car/" + GetCollectionCarImg(group));
    }
    for (int group : look.Each<int>("PetCollections", "group_id")) {
        look.NeedPicture("image/pet/" + GetCollectionPetImg(group));
    }
}

void InspectChapters(Inspection& look) {
    for (int chapter : look.Each<int>("Chapters", "id")) {
        look.NeedModel(GetAdventureWorldIcon(chapter));
        look.NeedPicture("lobbykit/adventure/" + GetAdventureWorldImg(chapter));
    }
    for (int chapter : look.Each<int>("CrazyChapters", "id")) {
        look.NeedModel(GetCrazyWorldIcon(chapter));
        look.NeedPicture("lobbykit/crazy/" + GetCrazyWorldImg(chapter));
    }
}

void InspectPacks(Inspection& look) {
    // Without this, errors here would still blame the last table read, CrazyChapters.
    look.Blame("the shop");
    for (const Value& pack : Balance::PROD_PACK_CASH()) look.NeedPicture(pack.AsDict()["img"].AsText());
    look.NeedPicture(Balance::PROD_NO_ADS()["img"].AsText());
}

}  // namespace

/// Folders given as arguments are laid over the package.
int main(int argc, char** argv) {
    OpenRooms();
    for (int i = 1; i < argc; ++i) Package::AddFolder(argv[i]);

    Inspection look;
    for (auto inspect : {InspectIcons, InspectUnits, InspectChapters, InspectPacks}) inspect(look);
    EndSession();
    // Read after the session has ended, so complaints logged while it closes are counted as well.
    return look.complaints() == 0 ? 0 : 1;
}
