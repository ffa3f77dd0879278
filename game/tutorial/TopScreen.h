#pragma once

namespace engine {
class SceneObject;
}

// Finds the screen that takes the player's touches now: the topmost one that the back key closes or that blocks touches
// beside it. The HUD, signs, menus over the town and talks do not count.
namespace TopScreen {

engine::SceneObject* Find();
// Returns whether the widget is open. Some widgets stay active after they have been closed.
bool IsOpen(const engine::SceneObject& widget);

}  // namespace TopScreen
