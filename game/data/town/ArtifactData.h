#pragma once

#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A decoration in the town, including floor tiles, fences and waterways.
class ArtifactData {
 public:
  virtual ~ArtifactData() = default;

  void Set(std::int64_t artifactID, std::int32_t artifactRefID, std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }

  std::int64_t ArtifactID = 0;
  std::shared_ptr<Kivra::Blueprint::Artifact> ArtifactRef;
  bool IsKindOfTile = false;  // the decoration joins with its neighbours
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
};
