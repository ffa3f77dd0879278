#pragma once

namespace engine {
class SceneObject;
}

namespace SceneHelper {

using engine::SceneObject;

// Effects on what the player has touched or selected: a hop, a glowing rim or a frame on the ground, depending on the
// thing.
namespace SelectVFX {

// Lets the target hop once, without marking it as selected.
void PlayOnce(SceneObject* target, bool noAnimation = false);
// Marks the target as selected until Stop() or Reset(). With multiSelect, plots and ranches get no frame.
void Play(SceneObject* target, bool multiSelect = false);
// Also removes the frames of things that no longer exist. `target` may be nullptr.
void Stop(SceneObject* target, bool showElement = false);
// Forgets all selected targets and removes their frames.
void Reset();

void PlayAnim(SceneObject* object);
void PlayGlowFX(SceneObject* object, bool once);
void StopGlowFX(SceneObject* object);

}  // namespace SelectVFX

namespace VFX {

void FadeOut(SceneObject* object, float time);

}  // namespace VFX
}  // namespace SceneHelper
