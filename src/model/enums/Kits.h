// The kinds by which a template is chosen from a kit; `TemplateUtil` has the path of each.
#pragma once

#include "engine/base/Enum.h"

/// Where a car's or a pet's model is shown.
NAMED_ENUM(TYPE_CP_MODEL, lobby, panel, actor, ghost);

/// What an arrow on a tutorial's road points out.
NAMED_ENUM(TYPE_TUTORIAL_ARROW, none, turnCCW, turnCW, jump1, jump2, jump3, attack, teleport, pause, fever, crash,
           press);

/// The effects that a car carries with it.
NAMED_ENUM(TYPE_CAR_VFX, smoke = 1, momentaryShield, stun);

NAMED_ENUM(TYPE_WEATHER, none, night, sunset, rain, snow, sand, fog);
