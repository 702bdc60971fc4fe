// Damages a text as slips of the hand, cut-off downloads and ill will do.
#pragma once

#include "engine/math/Random.h"

#include <string>
#include <string_view>

/// One to four times, somewhere. Its fields lie between the separators.
std::string Mutate(std::string text, std::string_view separators, engine::Random& dice);
