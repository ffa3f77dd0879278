#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class ArtifactData;
class FieldDecoController;

// The decorations of the town that is shown, without tiles and name plates. A decoration that the player is placing has
// number 0 until the server gives it one.
class FieldDecoManager final : public ManagerBase<FieldDecoManager> {
 public:
  FieldDecoManager();

  // Adds the decoration to the town at once. Returns nullptr if the tables lack its design.
  std::shared_ptr<FieldDecoController> Spawn(const std::shared_ptr<ArtifactData>& data);
  void Despawn(std::int64_t artifactID);
  void ClearAllByRefID(std::int32_t artifactRefID, std::int32_t townRef);
  void ClearAllByTownRef(std::int32_t townRef);

  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FieldDecoController>> Ctrls;
};
