#pragma once

#include "engine/math/Color.h"
#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

namespace engine {
class SceneObject;
}
class InteriorData;
struct InstanceID;

// The room that the player is in. (The beginning of it.)
class InteriorManager final : public ManagerBase<InteriorManager> {
 public:
  void Spawn(const std::shared_ptr<InteriorData>&) { engine::Pending("InteriorManager.Spawn"); }
  // The model of a room that is loaded.
  engine::SceneObject* FindObject(const InstanceID& /*interiorID*/) const {
    engine::Pending("InteriorManager.Ctrls");
    return nullptr;
  }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("InteriorManager.ApplyLuminance");
  }
  void ApplyYardDiffuseColor(const engine::Color&) { engine::Pending("InteriorManager.ApplyYardDiffuseColor"); }
};
