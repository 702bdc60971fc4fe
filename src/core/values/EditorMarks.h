// What the game can say to a scene editor about its fields. Nothing reads these while it runs.
#pragma once

/// The field is shown but cannot be changed.
struct DisableAttribute {};

/// The field is a range between these limits.
struct MinMaxRangeAttribute {
    float minLimit, maxLimit;
};

struct EditorRoutine {};
struct WebPlayerDebug {};
