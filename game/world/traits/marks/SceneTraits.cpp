/*
 * Both components apply their setting once, when they start.
 */
#include "game/world/traits/marks/SceneTraits.h"

#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"

void TraitDontDestroy::Start() { object->KeepAcrossScenes(); }

void TraitIgnoreBatching::Start() {
  // The result is dropped, because asking for the material already gives the renderer its own
  // copy.
  if (auto* renderer = GetComponent<engine::Renderer>()) renderer->Material();
}
