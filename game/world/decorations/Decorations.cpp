#include "game/world/decorations/Decorations.h"

#include "game/data/town/ArtifactData.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Common.h"

#include <map>
#include <utility>

namespace {

// Returns a shared object for each size, because a town has thousands of tiles in only a few sizes.
std::shared_ptr<Kivra::GrSize> SizeInCells(int width, int height) {
  static std::map<std::pair<int, int>, std::shared_ptr<Kivra::GrSize>> sizes;
  auto& size = sizes[{width, height}];
  if (!size) size = ToProtocolSize(width, height);
  return size;
}

}  // namespace

PlacementData Decorations::PlacementOf(const ArtifactData& data) {
  PlacementData placement(true, data.GridPos, data.Direction, 0);
  auto area = data.ArtifactRef ? data.ArtifactRef->Area() : nullptr;
  auto pivot = data.ArtifactRef ? data.ArtifactRef->PivotOffset() : nullptr;
  placement.SetSizeOffset(
      area ? SizeInCells(static_cast<int>(area->X()), static_cast<int>(area->Y())) : SizeInCells(1, 1),
      std::move(pivot));
  return placement;
}
