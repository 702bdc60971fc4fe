// The engine's everyday words, which the game uses without a prefix.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/base/Value.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine {
class Component;
class Object;
class Routine;
}  // namespace engine

namespace Log = engine::Log;

using engine::Action;
using engine::Color;
using engine::Component;
using engine::Delegate;
using engine::Dict;
using engine::List;
using engine::Listeners;
using engine::Object;
using engine::Quat;
using engine::Ref;
using engine::Routine;
using engine::Value;
using engine::Vec2;
using engine::Vec3;
