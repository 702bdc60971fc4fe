// Wrapping content whose scroll view stays within the list, as that of the engine's always does.
#pragma once

#include "engine/ui/WrapContent.h"

class CustomWrapContent : public engine::WrapContent {};
