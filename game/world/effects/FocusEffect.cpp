/*
 * Puts a frame at the given position and lets its FocusGrid build a mesh of the asked size. A
 * frame that is passed in is moved and rebuilt, so the caller keeps the same object; otherwise one
 * is spawned.
 */
#include "game/world/effects/FocusEffect.h"

#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/FocusGrid.h"

engine::SceneObject* SceneHelper::ShowFocusEffect(const engine::Vector3& position, float width, float height,
                                                  int renderQueue, engine::SceneObject* effect) {
  if (!effect) {
    effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_FocusGrid", GameManager::Scene->FXGroup.Get());
  }
  if (!effect) return nullptr;
  effect->SetPosition(position);
  if (auto* frame = effect->GetComponent<FocusGrid>()) frame->GenerateMesh(width, height, renderQueue);
  return effect;
}
