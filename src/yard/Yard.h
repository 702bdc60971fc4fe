// The yard: a ring of road with a car on it, where the program opens for as long as the game has no title scene. It
// uses the engine and nothing else. What it looks like is in content/templates/Yard/.
#pragma once

/// Lets the templates of the scene "Yard" name its components.
void RegisterYard();
