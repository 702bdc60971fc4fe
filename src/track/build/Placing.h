// The steps that all of `BuilderUtil`'s factories share. What a map text gets wrong throws `FormatError`.
#pragma once

#include "engine/base/Text.h"
#include "engine/object/Object.h"
#include "track/build/ObjectFactories.h"
#include "track/text/MapObjects.h"

namespace BuilderUtil {

/// A copy of the record's template in that group, without the children that `faces` drops.
Object& Place(const MapObj& record, Object& root, const std::string& group, std::string_view faces = {});
/// Enters its uid, and moves it under its parent if it has one.
void Link(Object& placed, const MapObj& record, Uids& uids);
Object& Resolve(const std::string& uid, const Uids& uids);
/// Those of `info` from `first` on. An empty item is none.
std::vector<Ref<Object>> ResolveAll(const std::vector<std::string>& info, size_t first, const Uids& uids);

/// The component that a record's settings are meant for.
template <class T>
T& Require(const Object& placed) {
    if (const Ref<T> found = placed.Get<T>()) return *found;
    throw engine::FormatError(fmt::format("'{}' is no {}", placed.name, engine::ClassName(typeid(T))));
}

}  // namespace BuilderUtil
