#pragma once

#include "engine/math/Color.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

namespace engine {
class SceneObject;
}

class InteriorController;
class InteriorData;

// The room that the player is in.
class InteriorManager final : public ManagerBase<InteriorManager> {
 public:
  // Creates and shows the room. Returns nullptr if there is no controller for this kind of room.
  std::shared_ptr<InteriorController> Spawn(const std::shared_ptr<InteriorData>& data);
  void Despawn(InstanceID instanceId);
  void ClearAll();

  template <class T>
  std::shared_ptr<T> Find() const {
    for (const auto& [id, controller] : Ctrls) {
      if (auto found = std::dynamic_pointer_cast<T>(controller)) return found;
    }
    return nullptr;
  }
  // Returns the model of a room that is loaded, or nullptr. The land in `interiorID` does not matter.
  engine::SceneObject* FindObject(const InstanceID& interiorID) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void ApplyYardDiffuseColor(const engine::Color& diffuseColor);

  void UnloadIndoor() override { ClearAll(); }
  void UnloadTown(bool) override { ClearAll(); }

  KVList<InstanceID, std::shared_ptr<InteriorController>> Ctrls;
};
