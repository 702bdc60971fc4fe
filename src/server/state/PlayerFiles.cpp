#include "server/state/PlayerFiles.h"

#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Files.h"
#include "server/state/RecordJson.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/PersistentAssetProvider.h"

#include <list>

namespace {

Zelkin::PersistentAssetProviderImpl& Folder() {
    return Zelkin::PersistentAssetProvider::impl();
}

void MoveAside(const std::string& path, std::string_view reason) {
    const std::string copy = engine::Files::KeepAside(path);
    Folder().RemoveFile(path);
    Zelkin::AnalyticControl::RecordCustomException(
        "DamagedStateFile", fmt::format("'{}' is damaged and starts anew; it is kept as '{}': {}", path, copy, reason),
        "");
}

}  // namespace

void PlayerFiles::Check(std::string_view path, std::string_view json) {
    if (path == PATH_DATA_USER) RecordJson::Read<UAccountData>(json);
    if (path == PATH_DATA_ADVENTURE) RecordJson::Read<ResultMap<UAdvStageResultData>>(json);
    if (path == PATH_DATA_CRAZY) RecordJson::Read<ResultMap<UCraStageResultData>>(json);
    if (path == PATH_DATA_QUEST) RecordJson::Read<UQuestData>(json);
}

PlayerData PlayerFiles::Load(const CAccountData& identity, int now) {
    stored_.clear();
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
        if (json != stored_[path]) changed.emplace_back(path, std::move(json));
    };
    consider(PATH_DATA_USER, player.uAccountData);
    consider(PATH_DATA_ADVENTURE, player.uAdvStageData.stages);
    consider(PATH_DATA_CRAZY, player.uCraStageData.crazyResults);
    consider(PATH_DATA_QUEST, player.uQuestData);
    if (changed.empty()) return;

    std::list<std::string> ciphers;  // `files` only looks at them
    std::vector<engine::FileToWrite> files;
    for (const auto& [path, json] : changed)
        files.push_back({path, ciphers.emplace_back(ConvertUtil::EncryptData(json))});

    // After a failure nothing is known of the files: some may have been replaced before it.
    const bool written = Folder().WriteTogether(std::move(files));
    for (auto& [path, json] : changed) stored_[path] = written ? std::move(json) : "";
}

void PlayerFiles::Clear() {
    stored_.clear();
    for (const char* path : Paths) Folder().RemoveFile(path);
}

template <class Record>
std::optional<Record> PlayerFiles::Read(const std::string& path) {
    const std::optional<std::string> cipher = Folder().ReadText(path);
    if (!cipher) return std::nullopt;
    try {
        std::string json = ConvertUtil::DecryptData(*cipher);
        Record record = RecordJson::Read<Record>(json);
        stored_[path] = std::move(json);
        return record;
    } catch (const engine::FormatError& error) {
        MoveAside(path, error.what());
        return std::nullopt;
    }
}
