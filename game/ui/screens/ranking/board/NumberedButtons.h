#pragma once

namespace engine {
class SceneObject;
}

// Pages, rankings and halls are chosen with buttons that are named by their numbers; -1 for any other name.
int NumberNamed(const engine::SceneObject& button);
// Each of them has the looks "On" and "Off".
void MarkButtons(const engine::SceneObject& buttons, int chosen);
