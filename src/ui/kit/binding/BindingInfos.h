// The keys that a game offers for binding, with the kind of each, as content/settings/BindingInfos.yaml lists them.
#pragma once

#include "Common.h"
#include "enginekit/objects/SingletonSO.h"

#include <string>
#include <vector>

namespace Zelkin {

NAMED_ENUM(BindingFieldType, Int, Float, String, Bool, BigInteger);

struct BindingInfo {
    static void Describe(auto& d) {
        d.Field("name", &BindingInfo::name);
        d.Field("type", &BindingInfo::type);
    }

    std::string name;
    BindingFieldType type = BindingFieldType::Int;
};

class BindingInfos : public SingletonSO<BindingInfos> {
public:
    /// The first of that name; null when there is none.
    const BindingInfo* operator[](std::string_view name) const {
        const auto found = std::ranges::find(properties, name, &BindingInfo::name);
        return found == properties.end() ? nullptr : &*found;
    }

    static void Describe(auto& d) { d.Field("properties", &BindingInfos::properties); }

    std::vector<BindingInfo> properties;
};

}  // namespace Zelkin
