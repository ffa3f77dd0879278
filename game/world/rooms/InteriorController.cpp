/*
 * Takes one room through its life. Spawn() loads the model, shows it and then lets the derived
 * class fill it, while Despawn() hides the model before destroying it. In between, interiorObject
 * is the link to the model: the lookups and the light and colour calls go through it and have no
 * effect, or return nullptr, while it is empty.
 */
#include "game/world/rooms/InteriorController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/IndoorEdges.h"
#include "game/world/grid/IndoorGrids.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/InteriorObject.h"

// Writes `offset` in either case: it is (1, 1) if the room or the layer is absent. The returned
// pointer refers to the layer's own data, so the caller must not free it.
template <class Layer>
static const CData::GridByteData* ReadRoomLayer(const engine::SceneObject* room, engine::Vector2& offset) {
  const Layer* layer = room ? room->GetComponent<Layer>() : nullptr;
  offset = layer ? layer->offset : engine::Vector2(1, 1);
  return layer ? &layer->Data() : nullptr;
}

void InteriorController::Spawn() {
  OnLoad();
  OnPlace();
  // Runs even if OnLoad() got no model, so an override has to check interiorObject first.
  OnSpawned();
}

void InteriorController::Despawn() {
  OnUnplace();
  OnFree();
  EndGuards();
}

engine::SceneObject* InteriorController::GetSceneObject() const {
  return interiorObject ? interiorObject->object : nullptr;
}

const CData::GridByteData* InteriorController::GetIndoorGridData(engine::Vector2& offset) const {
  return ReadRoomLayer<IndoorGrids>(GetSceneObject(), offset);
}

const CData::GridByteData* InteriorController::GetIndoorEdgeData(engine::Vector2& offset) const {
  return ReadRoomLayer<IndoorEdges>(GetSceneObject(), offset);
}

void InteriorController::ApplyLuminance(float pointLightValue, float glowValue) {
  if (interiorObject) interiorObject->ApplyLuminance(pointLightValue, glowValue);
}

void InteriorController::ApplyYardDiffuseColor(const engine::Color& diffuseColor) {
  if (interiorObject) interiorObject->ApplyYardDiffuseColor(diffuseColor);
}

void InteriorController::OnLoad() {
  engine::SceneObject* room =
      ResourceHelper::CreateInterior(BundleNumber(), RefId(), ResName(), GameManager::Scene->InteriorGroup.Get());
  // Without a model, interiorObject stays empty and Loaded is not set.
  if (!room) return;
  room->SetName(ResName());
  interiorObject = GOHelper::GetOrAddComponent<InteriorObject>(room);
  GOHelper::GetOrAddComponent<Identity>(room)->Set(ID(), RefId());
  Loaded = true;
}

void InteriorController::OnFree() {
  // The model is destroyed through the reference, so the reference can be cleared only afterwards.
  if (interiorObject) interiorObject->object->Destroy();
  interiorObject = nullptr;
  Loaded = false;
}

void InteriorController::OnPlace() {
  if (interiorObject) interiorObject->object->SetActive(true);
  Placed = true;
}

void InteriorController::OnUnplace() {
  if (interiorObject) interiorObject->object->SetActive(false);
  Placed = false;
}
