// Keeps its widget over a point of the world.
#pragma once

#include "ui/kit/layout/UIFollowPosition.h"

class UIFollowPos : public Zelkin::UIFollowPosition {};
