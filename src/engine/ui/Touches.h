// Hands the pointer and the keys to the interface. The frontmost touch area under the pointer takes a touch; one that
// nothing takes goes to the fall-through receiver. The components of that object hear of it through whichever of these
// operations they describe:
//
//     OnHover(bool)   OnPress(bool)   OnClick()   OnSelect(bool)   OnScroll(float notches)
//     OnDoubleClick()   OnTooltip(bool)                                   after a second click; under a resting mouse
//     OnDragStart()   OnDrag(Vec2 pixels)   OnDragEnd()
//     OnDragOver(Ref<Object>)   OnDragOut(Ref<Object>)   OnDrop(Ref<Object>)      to what lies under another's drag
//     OnKey(Key)   OnSubmit()   OnInput(std::string)   OnCompose(std::string)     to what was pressed last
//
// What follows the finger switches its touch area off while it is dragged, or nothing else would lie under the finger.
// Every finger presses and clicks what lies under it; one that presses what another still holds takes it over. Only the
// fall-through receiver has them all, for pinching, but no clicks of the further ones. Beside the screen, on the bars
// of a window, nothing can be pressed.
#pragma once

#include "engine/object/Object.h"

#include <optional>
#include <string_view>
#include <vector>

namespace engine {

class TouchArea;

namespace Touches {

/// Where the touch that is being told of lies, in screen pixels from the lower left corner.
Vec2 position();
/// Where those lie that the fall-through receiver has, in the order in which they came; one whose release is being told
/// of is gone already.
std::vector<Vec2> fingers();

/// What the player pressed last: the pointer, or a key.
enum class Scheme { pointer, controller };
Scheme scheme();

void SetFallThrough(Ref<Object> receiver);
Ref<Object> fallThrough();

/// The object that gets the keys.
Ref<Object> selected();
void Select(Ref<Object> object);

/// What a touch at that screen point would reach.
Ref<TouchArea> AreaAt(Vec2 point);
/// For scripts: the screen point in the middle of the active interface object with that name, or with a path that ends
/// like that. Of several, one that a tap would reach comes first.
std::optional<Vec2> Locate(std::string_view nameOrPath);

/// The loop's call, after the frame's input has been taken.
void Route();

}  // namespace Touches
}  // namespace engine
