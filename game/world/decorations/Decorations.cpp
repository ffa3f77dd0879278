#include "game/world/decorations/Decorations.h"

#include "game/data/town/ArtifactData.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Common.h"

PlacementData Decorations::PlacementOf(const ArtifactData& data) {
  PlacementData placement(true, data.GridPos, data.Direction, 0);
  auto area = data.ArtifactRef ? data.ArtifactRef->Area() : nullptr;
  auto pivot = data.ArtifactRef ? data.ArtifactRef->PivotOffset() : nullptr;
  placement.SetSizeOffset(area ? static_cast<int>(area->X()) : 1, area ? static_cast<int>(area->Y()) : 1, 0, 0);
  if (pivot) placement.PivotOffset = pivot;
  return placement;
}
