#pragma once

namespace engine {
class SceneObject;
}

// The screen that takes the player's touches now: the topmost of those that the back key leaves, or that take the
// touches beside them. The HUD, signs, menus over the town and talks are none.
namespace TopScreen {

engine::SceneObject* Find();
// Some widgets stay when they have been put away.
bool IsOpen(const engine::SceneObject& widget);

}  // namespace TopScreen
