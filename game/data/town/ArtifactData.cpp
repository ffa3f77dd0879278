/*
 * Looks up a decoration's design and derives from its type whether it joins with neighbours.
 * Position and direction are set separately.
 */
#include "game/data/town/ArtifactData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Artifact.h"

using Kivra::Blueprint::ArtifactType;

void ArtifactData::Set(std::int64_t artifactID, std::int32_t artifactRefID, std::int32_t townRefID) {
  ArtifactID = artifactID;
  ArtifactRef = Designs().Artifact->Item(artifactRefID);
  // Without a design the type is None, so the decoration does not count as a tile.
  ArtifactType type = ArtifactRef ? ArtifactRef->Type() : ArtifactType::None;
  IsKindOfTile = type == ArtifactType::FloorTile || type == ArtifactType::Fence || type == ArtifactType::Waterway;
  TownRefID = townRefID;
}

void ArtifactData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}
