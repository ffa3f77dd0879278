#pragma once

namespace engine {
class SceneObject;
}

// Returns the number that the button has as its name, or -1 if the name is no number. Such buttons choose pages,
// rankings and halls.
int NumberNamed(const engine::SceneObject& button);
// Shows the child "On" of the button with the number `chosen`, and the child "Off" of all others.
void MarkButtons(const engine::SceneObject& buttons, int chosen);
