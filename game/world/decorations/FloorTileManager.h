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

// The paths, fences and waterways of the town that is shown, with a controller for each piece. A piece that the player
// is placing has number 0.
class FloorTileManager final : public ManagerBase<FloorTileManager> {
 public:
  FloorTileManager();

  // Adds the piece to the town at once. ChangeFloorGrid() then joins it to its neighbours. Returns nullptr if the
  // tables lack its design.
  std::shared_ptr<FloorTileController> Spawn(const std::shared_ptr<ArtifactData>& data);
  // Adds all pieces of a town that is being loaded.
  void SpawnAll(const std::vector<std::shared_ptr<ArtifactData>>& pieces);
  void Despawn(std::int64_t artifactID);
  void ClearAllByRefID(std::int32_t artifactRefID, std::int32_t townRef);
  void ClearAllByTownRef(std::int32_t townRef);

  // Join the pieces of one kind, or all pieces, to their neighbours anew.
  void ChangeFloorGrid(Kivra::Blueprint::ArtifactType type);
  void ChangeAllFloorGrid();

  // Returns the template of the design, or nullptr if there is none. Each is looked up once for each town.
  std::shared_ptr<engine::Template> GetTemplate(const Kivra::Blueprint::Artifact& design);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FloorTileController>> Ctrls;

 private:
  std::map<std::int32_t, std::shared_ptr<engine::Template>> templates_;
};
