// What a class can tell an editor about how to show its fields and operations. The running game reads none of it.
// A mark is a constant beside the member that it is about, and named after it:
//
//     int lives = 3;
//     static constexpr Zelkin::IntRangeAttribute livesMark{1, 9};
#pragma once

#include "engine/base/Value.h"

#include <optional>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Zelkin {

/// The base of the marks for fields.
struct PropertyAttribute {};

// What the field accepts.

struct InspectorTypeEnforcerAttribute : PropertyAttribute {
    constexpr explicit InspectorTypeEnforcerAttribute(const std::type_info& enforcedType)
        : enforcedType(enforcedType) {}

    const std::type_info& enforcedType;
};

template <class Number>
struct RangeAttribute : PropertyAttribute {
    constexpr RangeAttribute(Number minLimit, Number maxLimit) : minLimit(minLimit), maxLimit(maxLimit) {}

    Number minLimit, maxLimit;
};
using IntRangeAttribute = RangeAttribute<int>;
using FloatRangeAttribute = RangeAttribute<float>;

/// One of these values. It holds a list, so this mark is `static inline const`.
struct PopupAttribute : PropertyAttribute {
    explicit PopupAttribute(std::vector<engine::Value> list) : list(std::move(list)) {}

    std::vector<engine::Value> list;
};

/// One of that type's constants.
struct PopupConstantsAttribute : PropertyAttribute {
    constexpr explicit PopupConstantsAttribute(const std::type_info& type) : type(type) {}

    const std::type_info& type;
};

/// Any set of the enumeration's members.
struct EnumFlagAttribute : PropertyAttribute {
    constexpr EnumFlagAttribute() = default;
    constexpr explicit EnumFlagAttribute(std::string_view displayName) : displayName(displayName) {}

    std::optional<std::string_view> displayName;
};

/// The same, with a button for each.
struct EnumFlagButtonAttribute : PropertyAttribute {};

/// Nothing: always, or as long as the member `prop` meets the condition.
struct DisableAttribute : PropertyAttribute {
    constexpr DisableAttribute() = default;
    constexpr DisableAttribute(std::string_view prop, std::string_view cond) : prop(prop), cond(cond) {}

    std::optional<std::string_view> prop, cond;
};

// How it is shown.

struct ConstantFieldAttribute : PropertyAttribute {};
struct DetailInfoAttribute : PropertyAttribute {};

/// Under this label.
struct RenameAttribute : PropertyAttribute {
    constexpr explicit RenameAttribute(std::string_view name) : name(name) {}

    std::string_view name;
};

/// Below a dividing line.
struct DividerAttribute : PropertyAttribute {
    constexpr explicit DividerAttribute(std::string_view header = {}, std::string_view subtitle = {})
        : header(header), subtitle(subtitle) {}

    std::string_view header, subtitle;
};

/// As a list whose items can be dragged into another order.
struct ReorderableAttribute : PropertyAttribute {
    constexpr explicit ReorderableAttribute(std::string_view header = {}, bool isZeroIndex = true,
                                            bool isSingleLine = false, bool showIndexOnly = true)
        : header(header), isZeroIndex(isZeroIndex), isSingleLine(isSingleLine), showIndexOnly(showIndexOnly) {}

    std::string_view header;
    bool isZeroIndex;    // numbered from 0, or from 1
    bool isSingleLine;   // each item
    bool showIndexOnly;  // as an item's label
};

/// With the fields of the object that it refers to.
struct EmbedInspectorAttribute : PropertyAttribute {
    constexpr explicit EmbedInspectorAttribute(bool embeded = true) : embeded(embeded) {}

    bool embeded;
};

/// The mark for an operation: it is offered as a button.
struct ExposeMethodInEditorAttribute {
    enum class Mode { AlwaysEnabled, EnabledInPlayMode, DisabledInPlayMode };
    enum class Spacing { None = 0, Before = 1, After = 2 };
    friend constexpr Spacing operator|(Spacing a, Spacing b) {
        return static_cast<Spacing>(static_cast<int>(a) | static_cast<int>(b));
    }

    constexpr ExposeMethodInEditorAttribute() = default;
    constexpr explicit ExposeMethodInEditorAttribute(Mode mode) : mode(mode) {}
    constexpr explicit ExposeMethodInEditorAttribute(Spacing spacing) : spacing(spacing) {}
    constexpr ExposeMethodInEditorAttribute(std::string_view name, Spacing spacing) : name(name), spacing(spacing) {}
    constexpr explicit ExposeMethodInEditorAttribute(std::string_view name, Mode mode = Mode::AlwaysEnabled,
                                                     Spacing spacing = Spacing::None)
        : name(name), mode(mode), spacing(spacing) {}

    std::optional<std::string_view> name;
    Mode mode = Mode::AlwaysEnabled;
    Spacing spacing = Spacing::None;
};

}  // namespace Zelkin
