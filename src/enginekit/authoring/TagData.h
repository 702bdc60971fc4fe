// The tags that a project's authors have defined, for code to test a text against: `tags: [coin, road]` in
// content/settings/TagData.yaml. Without that file there are none.
#pragma once

#include "enginekit/objects/SingletonSO.h"

#include <algorithm>
#include <array>

namespace Zelkin {

class TagData : public SingletonSO<TagData> {
public:
    using TagList = std::vector<std::string>;

    struct Constants {
        static constexpr std::string_view UNTAGGED = "Untagged";
        static constexpr std::string_view RESPAWN = "Respawn";
        static constexpr std::string_view FINISH = "Finish";
        static constexpr std::string_view EDITORONLY = "EditorOnly";
        static constexpr std::string_view MAINCAMERA = "MainCamera";
        static constexpr std::string_view GAMECONTROLLER = "GameController";
        static constexpr std::string_view PLAYER = "Player";
        static constexpr std::string_view ROOT = "Root";
    };

    /// The one way to change the list.
    class EditorHelper {
    public:
        explicit EditorHelper(TagData& data) : data_(data) {}

        TagData& Target() const { return data_; }
        const TagList& Tags() const { return data_.tags_; }
        void UpdateTags(TagList tags) const { data_.tags_ = std::move(tags); }

    private:
        TagData& data_;
    };

    static const TagList& Tags() { return instance().tags_; }
    static bool IsValidTag(std::string_view tag) { return std::ranges::count(Tags(), tag) > 0; }
    /// All the constants but `ROOT`.
    static bool IsDefaultEngineTag(std::string_view tag) {
        using C = Constants;
        constexpr std::array builtIn{C::UNTAGGED,   C::RESPAWN, C::FINISH,        C::EDITORONLY,
                                     C::MAINCAMERA, C::PLAYER,  C::GAMECONTROLLER};
        return std::ranges::count(builtIn, tag) > 0;
    }

    TagList::const_iterator begin() const { return tags_.begin(); }
    TagList::const_iterator end() const { return tags_.end(); }

    static void Describe(auto& d) { d.Field("tags", &TagData::tags_); }

private:
    TagList tags_;
};

}  // namespace Zelkin
