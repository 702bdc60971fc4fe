/*
 * Gives read access to a FlatBuffers game table without unpacking it. GetRootAsGameTable takes
 * over the buffer, checks it once and hands out the root; the accessors then read fields straight
 * from those bytes. Small helpers decide what happens for absent vectors and bad indexes, so the
 * accessors stay one-liners. Nested tables are wrapped by Share, while structs come back as bare
 * pointers into the buffer. Nothing here writes to the data.
 */
#include "storage/GameTable.h"

#include "engine/base/Errors.h"
#include "storage/GameTable_generated.h"

#include <fmt/format.h>

namespace Zelkin::Mek {
namespace {

using flatbuffers::Vector;

// An absent vector counts as empty, so a loop from 0 to the length needs no null test.
template <class T>
int Length(const Vector<T>* vector) {
    return vector ? static_cast<int>(vector->size()) : 0;
}

// An absent vector gives 0 for numbers and null for structs and tables, whatever the index. A
// present one throws for an index outside it: with three elements, 0 to 2 are good and 3 throws.
// The check is needed because FlatBuffers itself only asserts the index.
template <class T>
typename Vector<T>::return_type Element(const Vector<T>* vector, int j) {
    if (!vector) return {};
    if (j < 0 || j >= Length(vector)) {
        throw std::out_of_range(fmt::format("game table: no element {} among {}", j, Length(vector)));
    }
    return vector->Get(j);
}

// A binary search, which counts on the vector having been sorted by key when the data was built;
// in an unsorted one it can miss a key that is there. Null means no such key or no vector.
template <class T>
typename Vector<T>::return_type Search(const Vector<T>* vector, int key) {
    return vector ? vector->LookupByKey(key) : nullptr;
}

// Tells an absent vector, nullopt, from one that is present without elements, an empty copy. The
// copy stays good after the buffer is gone.
template <class T>
std::optional<std::vector<T>> Copy(const Vector<T>* vector) {
    if (!vector) return std::nullopt;
    return std::vector<T>(vector->begin(), vector->end());
}

// No copy: the span points into the buffer and is good only while that lives. It counts bytes, not
// elements, so three ints give 12, in the little-endian order in which FlatBuffers stores them.
template <class T>
std::optional<Bytes> Window(const Vector<T>* vector) {
    if (!vector) return std::nullopt;
    return std::as_bytes(std::span(vector->data(), vector->size()));
}

// Copies by the stored length, so a zero character inside the text does not cut it short.
std::optional<std::string> Text(const flatbuffers::String* text) {
    if (!text) return std::nullopt;
    return text->str();
}

}  // namespace

int Quest::IdsLength() const {
    return Length(table_->Ids());
}
int Quest::Ids(int j) const {
    // Gives 0 when the vector is absent, which looks the same as a stored 0; IdsLength tells them
    // apart.
    return Element(table_->Ids(), j);
}
std::optional<std::vector<int>> Quest::GetIdsArray() const {
    return Copy(table_->Ids());
}
std::optional<Bytes> Quest::GetIdsBytes() const {
    return Window(table_->Ids());
}

int Quest::LimitsLength() const {
    return Length(table_->Limits());
}
int Quest::Limits(int j) const {
    return Element(table_->Limits(), j);
}
std::optional<std::vector<int>> Quest::GetLimitsArray() const {
    return Copy(table_->Limits());
}
std::optional<Bytes> Quest::GetLimitsBytes() const {
    return Window(table_->Limits());
}

int Quest::RewardsLength() const {
    return Length(table_->Rewards());
}
// The pointer leads into the buffer and must not be kept longer than the buffer is held. It is
// null when the quest has no rewards vector.
const CReward* Quest::Rewards(int j) const {
    return Element(table_->Rewards(), j);
}

std::optional<std::string> CProdPackBubeReward::Name() const {
    return Text(table_->Name());
}
// A FlatBuffers string is a vector of char, so the vector helpers take it too. The closing zero is
// not part of its size and is left out.
std::optional<std::vector<char>> CProdPackBubeReward::GetNameArray() const {
    return Copy(table_->Name());
}
std::optional<Bytes> CProdPackBubeReward::GetNameBytes() const {
    return Window(table_->Name());
}
// A number that was not stored reads as the schema's default; the result does not show the
// difference.
int CProdPackBubeReward::Price() const {
    return table_->Price();
}
int CProdPackBubeReward::Rp() const {
    return table_->Rp();
}

int CFakeUser::Uid() const {
    return table_->Uid();
}
std::optional<std::string> CFakeUser::Country() const {
    return Text(table_->Country());
}
std::optional<std::vector<char>> CFakeUser::GetCountryArray() const {
    return Copy(table_->Country());
}
// The text's bytes in place, without the copy that Country makes, and without a closing zero.
std::optional<Bytes> CFakeUser::GetCountryBytes() const {
    return Window(table_->Country());
}
std::optional<std::string> CFakeUser::Nick() const {
    return Text(table_->Nick());
}
std::optional<std::vector<char>> CFakeUser::GetNickArray() const {
    return Copy(table_->Nick());
}
std::optional<Bytes> CFakeUser::GetNickBytes() const {
    return Window(table_->Nick());
}

int KCars::Pid() const {
    return table_->Pid();
}
// Null when the row was stored without this field, so test it before use.
const CCarStat* KCars::Stat() const {
    return table_->Stat();
}

int KPets::Pid() const {
    return table_->Pid();
}
const CPetStat* KPets::Stat() const {
    return table_->Stat();
}

int KCarPotSkills::Pid() const {
    return table_->Pid();
}
const CUnitSkillPot* KCarPotSkills::Skill() const {
    return table_->Skill();
}

int KPetPotSkills::Pid() const {
    return table_->Pid();
}
const CUnitSkillPot* KPetPotSkills::Skill() const {
    return table_->Skill();
}

bool GameTable::GameTableBufferHasIdentifier(std::string_view buffer) {
    // The size must be tested first: the identifier follows the 4-byte root offset and takes 4
    // bytes itself, so a buffer under 8 bytes would be read past its end.
    return buffer.size() >= sizeof(flatbuffers::uoffset_t) + flatbuffers::kFileIdentifierLength &&
           Wire::GameTableBufferHasIdentifier(buffer.data());
}

GameTable GameTable::GetRootAsGameTable(std::string buffer) {
    // The text is moved to its final place before anything points into it. Taking pointers first
    // would break them for short texts, whose characters move along with the string object.
    auto bytes = std::make_shared<const std::string>(std::move(buffer));
    flatbuffers::Verifier verifier(reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size());
    // This is the one full check of offsets and bounds; the accessors follow offsets without
    // looking again. The identifier comes first, so a buffer of another kind is refused before its
    // tables are walked.
    if (!GameTableBufferHasIdentifier(*bytes) || !Wire::VerifyGameTableBuffer(verifier)) {
        throw engine::FormatError("the game table is damaged");
    }
    // The shared bytes travel with the root pointer, which means nothing without them.
    return GameTable({bytes, Wire::GetGameTable(bytes->data())});
}

int GameTable::ScoresLength() const {
    return Length(table_->Scores());
}
// As with the other struct vectors below, the result points into the buffer and is null when the
// vector is absent; a bad index throws.
const CScore* GameTable::Scores(int j) const {
    return Element(table_->Scores(), j);
}
int GameTable::FieldItemsLength() const {
    return Length(table_->FieldItems());
}
const CFieldItem* GameTable::FieldItems(int j) const {
    return Element(table_->FieldItems(), j);
}
int GameTable::EventRewardsLength() const {
    return Length(table_->EventRewards());
}
const CRewardCond* GameTable::EventRewards(int j) const {
    return Element(table_->EventRewards(), j);
}
int GameTable::GameKeysLength() const {
    return Length(table_->GameKeys());
}
const CKeySetting* GameTable::GameKeys(int j) const {
    return Element(table_->GameKeys(), j);
}
int GameTable::ItemKeysLength() const {
    return Length(table_->ItemKeys());
}
const CKeySetting* GameTable::ItemKeys(int j) const {
    return Element(table_->ItemKeys(), j);
}
int GameTable::GatchaSlot1Length() const {
    // Each slot is a vector of its own with its own length, so an index checked against one slot
    // says nothing about another.
    return Length(table_->GatchaSlot1());
}
const CReward* GameTable::GatchaSlot1(int j) const {
    return Element(table_->GatchaSlot1(), j);
}
int GameTable::GatchaSlot2Length() const {
    return Length(table_->GatchaSlot2());
}
const CReward* GameTable::GatchaSlot2(int j) const {
    return Element(table_->GatchaSlot2(), j);
}
int GameTable::GatchaSlot3Length() const {
    return Length(table_->GatchaSlot3());
}
const CReward* GameTable::GatchaSlot3(int j) const {
    return Element(table_->GatchaSlot3(), j);
}
int GameTable::GatchaSlot101Length() const {
    return Length(table_->GatchaSlot101());
}
const CReward* GameTable::GatchaSlot101(int j) const {
    return Element(table_->GatchaSlot101(), j);
}
int GameTable::GatchaSlot102Length() const {
    return Length(table_->GatchaSlot102());
}
const CReward* GameTable::GatchaSlot102(int j) const {
    return Element(table_->GatchaSlot102(), j);
}
int GameTable::GatchaSlot103Length() const {
    return Length(table_->GatchaSlot103());
}
const CReward* GameTable::GatchaSlot103(int j) const {
    return Element(table_->GatchaSlot103(), j);
}
int GameTable::AdvStagesLength() const {
    return Length(table_->AdvStages());
}
const CAdventureStage* GameTable::AdvStages(int j) const {
    return Element(table_->AdvStages(), j);
}
int GameTable::CraChaptersLength() const {
    return Length(table_->CraChapters());
}
const CCrazyChapter* GameTable::CraChapters(int j) const {
    return Element(table_->CraChapters(), j);
}

std::optional<Quest> GameTable::Quest2() const {
    // The field's pointer is null when the table holds no such quest, so Share has to be able to
    // take null.
    return Share<Quest>(table_->Quest2());
}
std::optional<Quest> GameTable::Quest5() const {
    return Share<Quest>(table_->Quest5());
}
std::optional<Quest> GameTable::Quest6() const {
    return Share<Quest>(table_->Quest6());
}
std::optional<Quest> GameTable::Quest3() const {
    return Share<Quest>(table_->Quest3());
}
std::optional<Quest> GameTable::Quest1() const {
    return Share<Quest>(table_->Quest1());
}

int GameTable::ProdCarPackBubesLength() const {
    return Length(table_->ProdCarPackBubes());
}
std::optional<CProdPackBubeReward> GameTable::ProdCarPackBubes(int j) const {
    // A bad index throws in Element, before Share is reached; an absent vector passes null on to
    // it.
    return Share<CProdPackBubeReward>(Element(table_->ProdCarPackBubes(), j));
}
int GameTable::ProdPetPackBubesLength() const {
    return Length(table_->ProdPetPackBubes());
}
std::optional<CProdPackBubeReward> GameTable::ProdPetPackBubes(int j) const {
    return Share<CProdPackBubeReward>(Element(table_->ProdPetPackBubes(), j));
}
int GameTable::FakeUsersLength() const {
    return Length(table_->FakeUsers());
}
std::optional<CFakeUser> GameTable::FakeUsers(int j) const {
    return Share<CFakeUser>(Element(table_->FakeUsers(), j));
}

int GameTable::CarPotSkillsLength() const {
    return Length(table_->CarPotSkills());
}
std::optional<KCarPotSkills> GameTable::CarPotSkills(int j) const {
    return Share<KCarPotSkills>(Element(table_->CarPotSkills(), j));
}
std::optional<KCarPotSkills> GameTable::CarPotSkillsByKey(int key) const {
    // Looks for the row's key, not its position, and a miss passes null to Share instead of
    // throwing.
    return Share<KCarPotSkills>(Search(table_->CarPotSkills(), key));
}
int GameTable::PetPotSkillsLength() const {
    return Length(table_->PetPotSkills());
}
std::optional<KPetPotSkills> GameTable::PetPotSkills(int j) const {
    return Share<KPetPotSkills>(Element(table_->PetPotSkills(), j));
}
std::optional<KPetPotSkills> GameTable::PetPotSkillsByKey(int key) const {
    return Share<KPetPotSkills>(Search(table_->PetPotSkills(), key));
}
int GameTable::CarsLength() const {
    return Length(table_->Cars());
}
std::optional<KCars> GameTable::Cars(int j) const {
    // The position in the stored order: Cars(7) is the eighth row and throws when there are only
    // seven.
    return Share<KCars>(Element(table_->Cars(), j));
}
std::optional<KCars> GameTable::CarsByKey(int key) const {
    // CarsByKey(7) finds the row whose key is 7, wherever it stands. The vector must be sorted by
    // that key.
    return Share<KCars>(Search(table_->Cars(), key));
}
int GameTable::PetsLength() const {
    return Length(table_->Pets());
}
std::optional<KPets> GameTable::Pets(int j) const {
    return Share<KPets>(Element(table_->Pets(), j));
}
std::optional<KPets> GameTable::PetsByKey(int key) const {
    // Use this for a key from elsewhere, such as a saved one: unlike Pets, it does not throw for a
    // number that is not in the table.
    return Share<KPets>(Search(table_->Pets(), key));
}

}  // namespace Zelkin::Mek
