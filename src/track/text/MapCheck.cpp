#include "track/text/MapCheck.h"

#include "engine/base/Errors.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapFields.h"
#include "track/text/MapObjects.h"

#include <map>
#include <set>

namespace {

// A form has one letter for each item of a list: any text, an integer, a number, a uid, or a uid that may be left
// empty. "*" stands for as many uids as follow.
using Forms = std::map<std::string_view, std::string_view>;

const Forms& SignForms() {
    static const Forms forms{{"GT", "ti"}, {"AT", "ttttii"}, {"MT", "ttitn"}, {"BA", "tnnnnnn"},
                             {"JS", "tu"}, {"AS", "te"},     {"SS", "ttn*"},  {"ST", "ttt*"}};
    return forms;
}

const Forms& NpcSignForms() {
    static const Forms forms{{"TC", "ttttt"}, {"P", "tntntn"}, {"JS", "tu"}, {"JR", "tu*"}};
    return forms;
}

constexpr std::string_view PathForm = "tttitn";
constexpr std::string_view FollowerForm = "tinnntnnnnn";
constexpr std::string_view StageSpotForm = "ti";

class MapChecker {
public:
    explicit MapChecker(std::string_view text) : records_(BuilderUtil::ParseMapData(text)) {}

    /// Runs `check` on one record, and puts the record's place before whatever is said against it.
    void At(size_t index, auto check) {
        if (index >= records_.size()) throw engine::FormatError(fmt::format("the map has no record {}", index));
        current_ = index;
        try {
            check(records_[index]);
        } catch (const engine::FormatError& error) {
            throw engine::FormatError(fmt::format("record {} ({:.60}): {}", index, records_[index], error.what()));
        }
    }

    void CheckObjects(size_t first, bool isGame) {
        std::set<std::string> uids;
        for (size_t index = first; index < records_.size(); ++index) {
            At(index, [&](const std::string& record) {
                const MapObj object = Decode(record, isGame);
                if (!object.parentUid.empty()) Expect(object.parentUid);
                if (!uids.insert(object.uid).second) throw engine::FormatError("its uid is taken");
            });
        }
        for (const auto& link : links_) {
            if (uids.contains(link.second)) continue;
            At(link.first, [&](auto&) { throw engine::FormatError(fmt::format("no uid is '{:.40}'", link.second)); });
        }
    }

private:
    MapObj Decode(const std::string& record, bool isGame) {
        using namespace BuilderUtil;
        if (IsMap(record)) return MapObjBlockGround::Decode(record);
        if (IsRoad(record)) return MapObjBlockRoad::Decode(record);
        if (IsCollider(record)) return MapObjCollider::Decode(record);
        if (IsMovingHolder(record)) return MapObjBlockMovingHolder::Decode(record, isGame);
        if (IsContainer(record)) return MapObjLobbyContainer::Decode(record);

        if (IsObstacle(record)) CheckMovement(MapObjObstacle::Decode(record).wpParam);
        if (IsSign(record)) CheckSign(MapObjBlockSignActor::Decode(record).info, SignForms());
        if (IsNpcSign(record)) CheckSign(MapObjBlockSignNpc::Decode(record).info, NpcSignForms());
        if (IsBoss(record)) CheckItems(MapObjObstacleBoss::Decode(record).info, "*");
        if (IsMapLoc(record)) CheckItems(MapObjLobbyLocation::Decode(record).info, StageSpotForm);
        return MapObj::Decode(record);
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
        const size_t count = form.ends_with('*') ? std::max(form.size() - 1, list.size()) : form.size();
        for (size_t index = 0; index < count; ++index) {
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

    void Expect(const std::string& uid) { links_.emplace_back(current_, uid); }

    std::vector<std::string> records_;
    size_t current_ = 0;
    std::vector<std::pair<size_t, std::string>> links_;  // which record refers to which uid
};

}  // namespace

void CheckTrackText(std::string_view text) {
    MapChecker checker(text);
    checker.At(0, MapHeader::Decode);
    checker.At(1, MapBackground::Decode);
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
