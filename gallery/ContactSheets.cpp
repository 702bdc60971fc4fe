/*
 * Puts the saved screenshots of the entries together into one PNG for each contact sheet.
 * WriteContactSheets first settles which sheets the wanted entries belong to, then has AddPictures
 * gather the distinct screenshots of each, and SheetOf scales them into a grid. The screenshots
 * must already lie in the folder; the sheets are written beside them.
 */
#include "ContactSheets.h"

#include "Player.h"
#include "engine/render/Image.h"

#include <fmt/core.h>

#include <fstream>
#include <map>

using engine::Image;

namespace {

constexpr glm::ivec2 Thumbnail{270, 480};
constexpr int Gap = 12, Columns = 6;

// Most panels look the same to both accounts: such a picture is shown once. So is a sample, which is not translated.
void AddPictures(std::vector<Image>& pictures, const Entry& entry, const std::filesystem::path& folder) {
    for (const std::string& account : Player::Accounts) {
        for (const std::string& language : Player::Languages) {
            std::ifstream file(folder / fmt::format("{}.{}.{}.png", entry.name, account, language), std::ios::binary);
            if (!file) continue;
            const auto picture = Image::Decode(std::string(std::istreambuf_iterator<char>(file), {}), entry.name);
            if (picture && std::ranges::count(pictures, *picture) == 0) pictures.push_back(*picture);
            // An entry with a sheet of its own gives at most one picture: the first file that
            // opens ends the search, even if it does not decode.
            if (!entry.sheet.empty()) return;
        }
    }
}

Image SheetOf(const std::vector<Image>& pictures) {
    const int count = std::ssize(pictures), rows = (count + Columns - 1) / Columns;
    const glm::ivec2 cell = Thumbnail + Gap;
    Image sheet(std::min(count, Columns) * cell.x + Gap, rows * cell.y + Gap, engine::White);
    for (int i = 0; i < count; ++i) {
        // The first row gets the highest y. Eight pictures make two rows: number 0 has its corner
        // at (12, 504), number 7 at (294, 12).
        const glm::ivec2 corner = glm::ivec2(i % Columns, rows - 1 - i / Columns) * cell + Gap;
        for (int y = 0; y < Thumbnail.y; ++y) {
            for (int x = 0; x < Thumbnail.x; ++x) {
                const engine::Vec2 uv = (engine::Vec2(x, y) + 0.5f) / engine::Vec2(Thumbnail);
                sheet.Set(corner.x + x, corner.y + y, pictures[i].Sample(uv));
            }
        }
    }
    return sheet;
}

}  // namespace

void WriteContactSheets(const std::vector<Entry>& entries, const std::vector<std::string>& wanted,
                        const std::filesystem::path& folder) {
    std::map<std::string, std::vector<Image>> bySheet;
    for (const Entry& entry : entries) {
        if (entry.isAmong(wanted)) bySheet.try_emplace(entry.contactSheet());
    }
    // All entries of a chosen sheet count here, wanted or not, so a run for one entry still shows
    // its neighbours if their files are there.
    for (const Entry& entry : entries) {
        const auto sheet = bySheet.find(entry.contactSheet());
        if (sheet != bySheet.end()) AddPictures(sheet->second, entry, folder);
    }
    for (const auto& [sheet, pictures] : bySheet) {
        if (pictures.empty()) continue;
        std::ofstream(folder / fmt::format("_{}.png", sheet), std::ios::binary) << SheetOf(pictures).EncodePng();
    }
}
