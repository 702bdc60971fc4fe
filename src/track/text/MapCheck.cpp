/*
 * Reads each record of a map text with the decoder for its kind and then checks what the records
 * say of one another. CheckObjects first collects uids, parents and links, then resolves the
 * links, and last measures the chains of parents. That order is needed: a link may name a uid
 * further down the text, and the depth walk looks up parents that the link pass has found to
 * exist. Whatever fails inside `At` is reported with the index and the start of its record.
 */
#include "track/text/MapCheck.h"

#include "engine/base/Errors.h"
#include "track/signs/tutorial/GameTutorialInfo.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapFields.h"
#include "track/text/MapObjects.h"

#include <map>
#include <unordered_map>

namespace {

// A form has one letter for each item of a list: any text, an integer, a number, a uid, or a uid that may be left
// empty. "*" stands for as many uids as follow.
using Forms = std::map<std::string_view, std::string_view>;

// Item 0 is the code itself, so each form begins with "t". A code that is not listed passes
// CheckSign without a look at its settings.
const Forms& SignForms() {
    static const Forms forms{{"GT", "ti"}, {"BA", "tnnnnnn"}, {"JS", "tu"},
                             {"AS", "te"}, {"SS", "ttn*"},    {"ST", "ttt*"}};
    return forms;
}

const Forms& NpcSignForms() {
    static const Forms forms{{"TC", "ttttt"}, {"P", "tntntn"}, {"JS", "tu"}, {"JR", "tu*"}};
    return forms;
}

// CheckMovement picks a form by its length, six or eleven items, so the two must never become
// equally long.
constexpr std::string_view PathForm = "tttitn";
constexpr std::string_view FollowerForm = "tinnntnnnnn";
// Without a "*" the form reads only its own two items, and a third one is passed over.
constexpr std::string_view StageSpotForm = "ti";

// Whatever is done to an object walks up through its parents or down through its children, and so must not go far.
constexpr int MostAncestors = 16;

// The passes of a build, in their order. An object can only refer to what has been built before it.
enum class Pass { holders, standing, riding, delayed, bosses, shadows, never };

// Compared member by member, so `pass` has to stand before `index`: {standing, 9} comes before
// {riding, 3}.
struct Built {
    auto operator<=>(const Built&) const = default;

    Pass pass;
    size_t index;
};

// The holder test stands before the one for the lobby, so holders come first in both kinds of map.
Pass PassOf(const std::string& record, bool ridesHolder, bool isGame) {
    using namespace BuilderUtil;
    if (IsMovingHolder(record)) return Pass::holders;
    if (!isGame) return IsLobbyBlock(record) ? Pass::standing : Pass::never;
    // `never` is the last value, so for CheckLink such an object is not built before any referrer
    // whose order is checked.
    if (IsCollider(record) || IsMapLoc(record) || IsContainer(record)) return Pass::never;  // with a uid, that is
    if (IsShadow(record)) return Pass::shadows;
    if (IsBoss(record)) return Pass::bosses;
    // The code is the first item of field 4. A delayed sign sorts after standing and riding
    // objects, and may therefore name them.
    if (IsSign(record) || IsNpcSign(record)) {
        const std::string code = MapObjWithInfo::Decode(record).info.front();
        if (IsSign(record) ? IsDelayedSign(code) : IsDelayedNpcSign(code)) return Pass::delayed;
    }
    return ridesHolder ? Pass::riding : Pass::standing;
}

class MapChecker {
public:
    explicit MapChecker(std::string_view text) : records_(BuilderUtil::ParseMapData(text)) {}

    /// Runs `check` on one record, and puts the record's place before whatever is said against it.
    void At(size_t index, auto check) {
        if (index >= records_.size()) throw engine::FormatError(fmt::format("the map has no record {}", index));
        // Expect reads this to know which record a link comes from.
        current_ = index;
        try {
            // NamingRecord adds the text and the outer handler the index, as in "record 3
            // (b:1|lZ|0,0,0|0|1|): its uid is taken".
            BuilderUtil::NamingRecord(records_[index], [&] { check(records_[index]); });
        } catch (const engine::FormatError& error) {
            throw engine::FormatError(fmt::format("record {} {}", index, error.what()));
        }
    }

    void CheckObjects(size_t first, bool isGame) {
        for (size_t index = first; index < records_.size(); ++index) {
            At(index, [&](const std::string& record) {
                const MapObj object = Decode(record, isGame);
                // A parent is a link like any other, and so has to exist and, for most passes, to
                // be built earlier.
                if (!object.parentUid.empty()) Expect(object.parentUid);
                if (!indexes_.try_emplace(object.uid, index).second) throw engine::FormatError("its uid is taken");
                parents_[index] = object.parentUid;
            });
        }
        // Runs inside `At` so that an error names the record that refers, not the one referred to.
        for (const auto& link : links_) At(link.first, [&](auto&) { CheckLink(link.first, link.second, isGame); });
        for (size_t index = first; index < records_.size(); ++index) At(index, [&](auto&) { CheckDepth(index); });
    }

private:
    // Throws for a malformed record and otherwise returns only the part common to all objects.
    // Colliders, holders and containers return early, without the check of their template name.
    MapObj Decode(const std::string& record, bool isGame) {
        using namespace BuilderUtil;
        if (IsCollider(record)) return MapObjCollider::Decode(record);
        if (IsMovingHolder(record)) return MapObjBlockMovingHolder::Decode(record, isGame);
        if (IsContainer(record)) return MapObjLobbyContainer::Decode(record);

        // Ground and road go through their own decoders so that their extra fields are checked
        // too, before the result is cut down to a MapObj.
        MapObj object = IsMap(record)    ? MapObj(MapObjBlockGround::Decode(record))
                        : IsRoad(record) ? MapObj(MapObjBlockRoad::Decode(record))
                                         : MapObj::Decode(record);
        RequireKnownTemplate(object.name);
        if (IsObstacle(record)) CheckMovement(MapObjObstacle::Decode(record).wpParam);
        if (IsSign(record)) CheckCarSign(MapObjBlockSignActor::Decode(record).info);
        if (IsNpcSign(record)) CheckSign(MapObjBlockSignNpc::Decode(record).info, NpcSignForms());
        // The form "*" alone sets no least number: each item that is there is a uid or empty.
        if (IsBoss(record)) CheckItems(MapObjObstacleBoss::Decode(record).info, "*");
        if (IsMapLoc(record)) CheckItems(MapObjLobbyLocation::Decode(record).info, StageSpotForm);
        return object;
    }

    // The uid must exist whoever refers to it, but the order of building counts only for some
    // passes.
    void CheckLink(size_t from, const std::string& uid, bool isGame) const {
        const auto target = indexes_.find(uid);
        if (target == indexes_.end()) throw engine::FormatError(fmt::format("no uid is '{:.40}'", uid));
        const Built referrer = WhenBuilt(from, isGame);
        // These are never put under their parent, or do without one.
        if (referrer.pass == Pass::holders || referrer.pass >= Pass::shadows) return;
        // With both standing, record 5 may not refer to record 7. Equality is refused as well,
        // which catches a record that names itself.
        if (WhenBuilt(target->second, isGame) >= referrer) {
            throw engine::FormatError(fmt::format("'{:.40}' is not built before it", uid));
        }
    }

    // Climbs until a record has no parent or is a moving holder. Sixteen steps pass and the
    // seventeenth throws, which also ends a circle, such as two shadows that are each other's
    // parent. The lookup with `at` relies on the links having been checked.
    void CheckDepth(size_t index) const {
        for (int ancestors = 0; !parents_[index].empty() && !BuilderUtil::IsMovingHolder(records_[index]);) {
            if (++ancestors > MostAncestors) throw engine::FormatError("it lies too deep below other objects");
            index = indexes_.at(parents_[index]);
        }
    }

    // Only the direct parent makes an object a rider. In a track, an ordinary block below a rider
    // counts as standing, and CheckLink refuses it because its parent is built later.
    Built WhenBuilt(size_t index, bool isGame) const {
        const auto parent = indexes_.find(parents_[index]);
        const bool ridesHolder = parent != indexes_.end() && BuilderUtil::IsMovingHolder(records_[parent->second]);
        return {PassOf(records_[index], ridesHolder, isGame), index};
    }

    // The codes "AT" and "MT" have no form and are read by their own decoders. The results are
    // dropped, since only a throw matters here.
    void CheckCarSign(const std::vector<std::string>& info) {
        if (info.front() == "AT") TutorialLesson::Decode(info);
        if (info.front() == "MT") TutorialNote::Decode(info);
        CheckSign(info, SignForms());
    }

    void CheckMovement(const std::vector<std::string>& settings) {
        for (std::string_view form : {PathForm, FollowerForm}) {
            if (settings.size() == form.size()) CheckItems(settings, form);
        }
    }

    void CheckSign(const std::vector<std::string>& info, const Forms& forms) {
        if (auto form = forms.find(info.front()); form != forms.end()) CheckItems(info, form->second);
    }

    void CheckItems(const std::vector<std::string>& list, std::string_view form) {
        const MapFields items(list);
        // The letters before a "*" are required and the rest is open. "ttn*" with two items gives
        // a count of 3, so the missing third one throws; with six items, the last three are read
        // as "*".
        const size_t count = form.ends_with('*') ? std::max(form.size() - 1, list.size()) : form.size();
        for (size_t index = 0; index < count; ++index) {
            // Read even for "t", so that a missing item throws although any text would do.
            const std::string& text = items.Text(index);
            switch (form[std::min(index, form.size() - 1)]) {
                case 't': break;
                case 'i': items.Integer(index); break;
                case 'n': items.Number(index); break;
                case 'u': Expect(text); break;
                default:
                    if (!text.empty()) Expect(text);
            }
        }
    }

    // Only takes a note. The uid may belong to a record that has not been read yet.
    void Expect(const std::string& uid) { links_.emplace_back(current_, uid); }

    std::vector<std::string> records_;
    // Takes its size from `records_`, and so must stay declared after it.
    std::vector<std::string> parents_{records_.size()};  // the parent uid of each record
    std::unordered_map<std::string, size_t> indexes_;    // by uid
    size_t current_ = 0;
    std::vector<std::pair<size_t, std::string>> links_;  // which record refers to which uid
};

}  // namespace

// Needs at least two records, the header and the background, though the latter may have no fields.
// The road path is no record, and so gets a prefix of its own in errors.
void CheckTrackText(std::string_view text) {
    MapChecker checker(text);
    checker.At(0, MapHeader::Decode);
    checker.At(1, [](const std::string& record) {
        if (const auto background = MapBackground::Decode(record)) BuilderUtil::RequireKnownTemplate(background->name);
    });
    checker.CheckObjects(2, true);
    try {
        RoadPoint::DecodePath(BuilderUtil::GetRoadPath(text));
    } catch (const engine::FormatError& error) {
        throw engine::FormatError(fmt::format("the road path: {}", error.what()));
    }
}

void CheckLobbyText(std::string_view text) {
    MapChecker checker(text);
    checker.At(1, [](auto&) {});  // record 0 is passed over, and there has to be another
    checker.CheckObjects(1, false);
}
