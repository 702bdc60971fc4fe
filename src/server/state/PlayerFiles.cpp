/*
 * Loads and saves the player's records as enciphered JSON, and mends the set from spare copies.
 * Loading deciphers and checks each file into stored_, then either renews the spares or falls back
 * on them, and only then builds the records from stored_. Saving compares the new JSON with
 * stored_ and writes what differs in one go. A failed write sets isBehind_, which makes the next
 * save write all four files again. Load therefore has to come before Save, or every file would
 * count as changed.
 */
#include "server/state/PlayerFiles.h"

#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Files.h"
#include "server/state/RecordJson.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/PersistentAssetProvider.h"

namespace {

Zelkin::PersistentAssetProviderImpl& Folder() {
    return Zelkin::PersistentAssetProvider::impl();
}

const std::string SpareFolder = "spare/";

using Ciphers = std::map<std::string, std::string>;  // by path

/// Those of the four files in that folder that are there and sound.
Ciphers ReadSound(const std::string& folder) {
    Ciphers ciphers;
    for (const char* path : PlayerFiles::Paths) {
        // Only damaged content is caught below; an error in getting at the file passes on to the
        // caller.
        const std::optional<std::string> cipher = Folder().ReadText(folder + path);
        if (!cipher) continue;
        try {
            // Check gets the bare path: with the folder in front it would match none of the four
            // names and let everything pass.
            PlayerFiles::Check(path, ConvertUtil::DecryptIntact(*cipher));
            // The cipher text is kept rather than the JSON, so that it can be copied between the
            // folders unchanged.
            ciphers[path] = *cipher;
        } catch (const engine::FormatError&) {
            // It is left out.
        }
    }
    return ciphers;
}

bool HasAllFour(const std::map<std::string, std::string>& byPath) {
    return byPath.size() == std::size(PlayerFiles::Paths);
}

/// Four files of which none can be deciphered, nor any spare, are those of a build with another key.
bool AreForeign() {
    // One sound file or spare is enough to show that the key fits. ReadJson asks this before it
    // moves a damaged file aside, because afterwards that file would no longer exist and the
    // answer would be no.
    const auto exists = [](const char* path) { return Folder().IsExists(path); };
    return std::ranges::all_of(PlayerFiles::Paths, exists) && ReadSound("").empty() && ReadSound(SpareFolder).empty();
}

bool IsMissing(const std::string& path) {
    try {
        return !Folder().IsExists(path);
    } catch (const engine::FileError&) {
        // A file that cannot even be asked about counts as missing, so that Save tries to write it
        // again.
        return true;
    }
}

bool HasSpare(const Ciphers::value_type& file) {
    try {
        // Spares are copies of the cipher text, so comparing the texts is enough, without
        // deciphering. An absent spare compares unequal.
        return Folder().ReadText(SpareFolder + file.first) == file.second;
    } catch (const engine::FileError&) {
        return false;  // it is written anew, and keeps nobody with sound files from playing
    }
}

bool WriteInto(const std::string& folder, const Ciphers& ciphers) {
    std::vector<engine::FileToWrite> files;
    for (const auto& [path, cipher] : ciphers) files.push_back({folder + path, cipher});
    return Folder().WriteTogether(std::move(files));
}

void MoveAside(const std::string& path, std::string_view reason) {
    // The copy is made before the original goes, so the content is kept for a later look.
    const std::string copy = engine::Files::KeepAside(path);
    Folder().RemoveFile(path);
    Zelkin::AnalyticControl::RecordCustomException(
        "DamagedStateFile", fmt::format("'{}' is damaged; it is kept as '{}': {}", path, copy, reason), "");
}

}  // namespace

// The records are parsed only for the exception that a bad one throws, and the results are
// dropped.
void PlayerFiles::Check(std::string_view path, std::string_view json) {
    if (path == PATH_DATA_USER) RecordJson::Read<UAccountData>(json);
    if (path == PATH_DATA_ADVENTURE) RecordJson::Read<ResultMap<UAdvStageResultData>>(json);
    if (path == PATH_DATA_CRAZY) RecordJson::Read<ResultMap<UCraStageResultData>>(json);
    if (path == PATH_DATA_QUEST) RecordJson::Read<UQuestData>(json);
}

PlayerData PlayerFiles::Load(const CAccountData& identity, int now) {
    // An entry left from an earlier load would make a missing file look as if it had been read.
    stored_.clear();
    isBehind_ = false;
    for (const char* path : Paths) ReadJson(path);
    // ReadJson adds an entry only for a sound file, so the size of stored_ tells whether the set
    // is whole.
    HasAllFour(stored_) ? KeepSpares() : FallBackOnSpares();

    const std::optional<UAccountData> account = Read<UAccountData>(PATH_DATA_USER);
    PlayerData player{account ? *account : UAccountData::Create(identity, now)};
    if (auto stages = Read<ResultMap<UAdvStageResultData>>(PATH_DATA_ADVENTURE)) player.uAdvStageData = {*stages};
    if (auto chapters = Read<ResultMap<UCraStageResultData>>(PATH_DATA_CRAZY)) player.uCraStageData = {*chapters};
    player.uQuestData = Read<UQuestData>(PATH_DATA_QUEST).value_or(UQuestData::Create());

    // A player who has lost only the account goes on from the stage that the results tell of.
    if (!account) player.uAccountData.UpdateAdventureProgress(player.uAdvStageData);
    return player;
}

void PlayerFiles::Save(const PlayerData& player) {
    std::vector<std::pair<std::string, std::string>> changed;
    const auto consider = [&](const std::string& path, const auto& record) {
        std::string json = RecordJson::Write(record);
        // After a failure nothing is known of the files: some may have been replaced before it.
        if (isBehind_ || json != stored_[path] || IsMissing(path)) changed.emplace_back(path, std::move(json));
    };
    consider(PATH_DATA_USER, player.uAccountData);
    consider(PATH_DATA_ADVENTURE, player.uAdvStageData.stages);
    consider(PATH_DATA_CRAZY, player.uCraStageData.crazyResults);
    consider(PATH_DATA_QUEST, player.uQuestData);
    if (changed.empty()) return;

    Ciphers ciphers;
    for (const auto& [path, json] : changed) ciphers[path] = ConvertUtil::EncryptData(json);

    isBehind_ = !WriteInto("", ciphers);
    // The new JSON is noted even when the write has failed: Unsaved hands it out, and isBehind_
    // keeps the next Save from taking it for written.
    for (auto& [path, json] : changed) stored_[path] = std::move(json);
}

std::map<std::string, std::string> PlayerFiles::Unsaved() const {
    if (!isBehind_) return {};
    return stored_;
}

void PlayerFiles::KeepSpares() {
    // The files are read again from the folder, since this is static and has no stored_. A set
    // with a gap leaves the old spares alone, and equal spares are not rewritten.
    const Ciphers sound = ReadSound("");
    if (HasAllFour(sound) && !std::ranges::all_of(sound, HasSpare)) WriteInto(SpareFolder, sound);
}

void PlayerFiles::Clear() {
    stored_.clear();
    isBehind_ = false;
    // The spares go first. If the originals went first and the clearing stopped halfway, the next
    // Load would bring the old player back from the spares.
    for (const std::string& folder : {SpareFolder, std::string()}) {
        for (const char* path : Paths) Folder().RemoveFile(folder + path);
    }
}

void PlayerFiles::ReadJson(const std::string& path) {
    const std::optional<std::string> cipher = Folder().ReadText(path);
    if (!cipher) return;
    try {
        std::string json = ConvertUtil::DecryptIntact(*cipher);
        // Checking before storing means that Read can later parse the entry without meeting
        // damaged content.
        Check(path, json);
        stored_[path] = std::move(json);
    } catch (const engine::FormatError& error) {
        if (AreForeign()) throw engine::FileError("decipher", path, "it was saved under another data key");
        MoveAside(path, error.what());
    }
}

void PlayerFiles::FallBackOnSpares() {
    Ciphers spares = ReadSound(SpareFolder);
    // Four spares replace even the sound files, so that all the records come from one save. With
    // fewer, a spare is used only for a gap: if only "rud.dat" is damaged and "rud.dat" and
    // "rad.dat" have spares, the one of "rad.dat" is dropped.
    if (!HasAllFour(spares)) std::erase_if(spares, [&](const auto& spare) { return stored_.contains(spare.first); });
    if (spares.empty()) return;
    Log::Warn("a state file is damaged or lost: going on from the last ones that were sound");
    for (const auto& [path, cipher] : spares) stored_[path] = ConvertUtil::DecryptIntact(cipher);
    // If the spares cannot be written back, play goes on from stored_ and the next Save writes all
    // four files.
    isBehind_ = !WriteInto("", spares);
}

template <class Record>
std::optional<Record> PlayerFiles::Read(const std::string& path) const {
    // No entry gives nullopt, which Load turns into a fresh record.
    return stored_.contains(path) ? std::optional(RecordJson::Read<Record>(stored_.at(path))) : std::nullopt;
}
