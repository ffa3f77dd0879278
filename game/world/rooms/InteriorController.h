#pragma once

#include "engine/math/Color.h"
#include "game/world/objects/GridObjectController.h"
#include "schema/map/Forward.h"

#include <string>

class InteriorObject;
namespace engine {
class SceneObject;
}

// The inside of a building, from when the player enters it until they leave. Each derived class names the room's model
// and adds what is in the room.
class InteriorController : public GridObjectController {
 public:
  using GridObjectController::GridObjectController;

  void Spawn();
  void Despawn();
  // Returns nullptr while the room is not loaded.
  engine::SceneObject* GetSceneObject() const;

  // These return where the room has floor and where it has walls, or nullptr if its model does not tell.
  const CData::GridByteData* GetIndoorGridData(engine::Vector2& offset) const;
  const CData::GridByteData* GetIndoorEdgeData(engine::Vector2& offset) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void ApplyYardDiffuseColor(const engine::Color& diffuseColor);

  virtual std::int32_t RefId() const { return 0; }
  virtual std::string ResName() const { return {}; }
  virtual int BundleNumber() const { return 0; }

  virtual void OnLoad();
  virtual void OnFree();
  virtual void OnPlace();
  virtual void OnUnplace();

  engine::Ref<InteriorObject> interiorObject;

 protected:
  // Called when the room has been loaded. Adds what is in the room.
  virtual void OnSpawned() {}
};
