#pragma once

namespace engine {
class SceneObject;
}

// The one thing in the town that a lesson lets the player touch. UIManager::SetExclusiveTouchTarget() sets it.
namespace TownTarget {

// Returns nullptr if there is none. UIManager's target can also be the player or a part of the interface, which do not
// count.
engine::SceneObject* Find();
// Whether a finger can touch the target: it is on the screen and no widget covers it. What the player has built in
// front of it does not matter.
bool IsReachable();
// Called every frame during a lesson. Moves the camera to the target if it is out of view.
void KeepInView();

}  // namespace TownTarget
