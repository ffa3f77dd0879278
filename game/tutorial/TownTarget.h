#pragma once

namespace engine {
class SceneObject;
}

// The one thing of the town that a lesson lets the player touch. UIManager::SetExclusiveTouchTarget says which.
namespace TownTarget {

// Nothing while the town is left alone: then that target is the player, or something on the screen.
engine::SceneObject* Find();
// A finger gets there. Also where the player has put something before it.
bool IsReachable();
// Once a frame: the camera goes there when it has been led away.
void KeepInView();

}  // namespace TownTarget
