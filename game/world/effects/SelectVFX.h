#pragma once

namespace engine {
class SceneObject;
}

namespace SceneHelper {

using engine::SceneObject;

// Shows what the player has touched or selected: it hops, its rim glows, a frame lies on the ground around it.
namespace SelectVFX {

// For a touch that selects nothing.
void PlayOnce(SceneObject* target, bool noAnimation = false);
// Until Stop or Reset. Of several that are selected together none gets a frame.
void Play(SceneObject* target, bool multiSelect = false);
void Stop(SceneObject* target, bool showElement = false);
// Forgets all selections, with their frames.
void Reset();

void PlayAnim(SceneObject* object);
void PlayGlowFX(SceneObject* object, bool once);
void StopGlowFX(SceneObject* object);

}  // namespace SelectVFX

namespace VFX {

void FadeOut(SceneObject* object, float time);

}  // namespace VFX
}  // namespace SceneHelper
