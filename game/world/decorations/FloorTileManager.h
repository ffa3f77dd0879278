#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

class ArtifactData;
class FloorTileController;
namespace engine {
class Template;
}

// The paths, fences and waterways of the town that is shown, a controller for each piece. The one that is being placed
// stands under number 0.
class FloorTileManager final : public ManagerBase<FloorTileManager> {
 public:
  FloorTileManager();

  // It is in the town when this returns, but has not joined its neighbours. Nothing when the tables lack its design.
  std::shared_ptr<FloorTileController> Spawn(const std::shared_ptr<ArtifactData>& data);
  // All pieces of a town that is put up.
  void SpawnAll(const std::vector<std::shared_ptr<ArtifactData>>& pieces);
  void Despawn(std::int64_t artifactID);
  void ClearAllByRefID(std::int32_t artifactRefID, std::int32_t townRef);
  void ClearAllByTownRef(std::int32_t townRef);

  // The pieces of one kind, or all, join their neighbours anew.
  void ChangeFloorGrid(Kivra::Blueprint::ArtifactType type);
  void ChangeAllFloorGrid();

  // Loaded once for each town, also when there is none.
  std::shared_ptr<engine::Template> GetTemplate(const Kivra::Blueprint::Artifact& design);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FloorTileController>> Ctrls;

 private:
  std::map<std::int32_t, std::shared_ptr<engine::Template>> templates_;
};
