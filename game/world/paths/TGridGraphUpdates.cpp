/*
 * Applies a change to part of a scanned grid and repairs the walkability, erosion, links and areas
 * that depend on it. UpdateArea() drives the work and ends in ErodeAnew() if erosion is to be
 * updated, or else in a plain Relink(). Nodes keep their walkability from before erosion in a flag
 * of its own, so erosion can be undone and run again.
 */
#include "engine/pathfinding/GraphUpdate.h"
#include "engine/platform/log/Log.h"
#include "game/world/paths/TGridGraph.h"

namespace {

GridRect Grown(const GridRect& rect, int by) {
  return {rect.xMin - by, rect.xMax + by, rect.yMin - by, rect.yMax + by};
}

}  // namespace

void TGridGraph::UpdateArea(engine::GraphUpdate& update) {
  if (!IsScanned()) {
    engine::LogWarning("The Grid Graph is not scanned, cannot update area ");
    return;
  }
  const int erosion = update.updateErosion ? erodeIterations : 0;
  const bool changesWalkability = update.refresh || update.modifyWalkability;
  const bool rereads = update.refresh && !update.modifyWalkability;
  const GridRect box = NodesUnder(update.bounds);
  // Includes the nodes beside the box, because an obstacle also blocks characters who would stand next to it.
  const GridRect changed =
      rereads && collision.testsObstacles ? NodesUnder(update.bounds, collision.diameter * 0.5f * 1.02f) : box;
  // The links of a node depend on its neighbours, hence one more than the erosion. A change at 10
  // to 12 with an erosion of 2 affects 7 to 15.
  const GridRect affected = changesWalkability || erosion > 0 ? Grown(changed, erosion + 1) : changed;

  ForEachNode(affected, [&](TGridNode& node, int, int) { update.WillUpdateNode(node); });
  if (rereads) {
    collision.Prepare(GraphToWorld(), nodeSize);
    ForEachNode(changed,
                [&](TGridNode& node, int x, int z) { UpdateNodePositionCollision(node, x, z, update.resetPenalties); });
  }
  ForEachNode(box, [&](TGridNode& node, int, int) {
    // The update works on the walkability before erosion, and the result is recorded as such.
    // Without this step, eroded nodes would be recorded as unwalkable and erosion would creep on
    // with each update.
    if (changesWalkability) node.SetWalkable(node.WalkableErosion());
    if (update.bounds.Contains(node.position.ToWorld())) update.Apply(node);
    if (changesWalkability) node.SetWalkableErosion(node.Walkable());
  });
  if (!changesWalkability) return;
  erosion > 0 ? ErodeAnew(changed, erosion) : Relink(affected);
  ForgetAreas();
}

// Erodes the area around a change again. The outer ring is only needed so that the inner area erodes as it would in the
// whole grid. The nodes of the outer ring stay as walkable as they were.
void TGridGraph::ErodeAnew(const GridRect& changed, int erosion) {
  // For a change at 10 to 12 and an erosion of 2, inner is 8 to 14 and outer is 6 to 16.
  const GridRect inner = Grown(changed, erosion), outer = Grown(inner, erosion);
  auto isInner = [&](int x, int z) { return inner.IsInRect({x, x, z, z}); };
  ForEachNode(outer, [&](TGridNode& node, int x, int z) {
    if (!isInner(x, z)) node.SetTmpWalkable(node.Walkable());
    node.SetWalkable(node.WalkableErosion());
  });
  // Erosion looks for missing links, so these must first match the restored walkability.
  Relink(outer);
  ErodeWalkableArea(outer.xMin, outer.yMin, outer.xMax + 1, outer.yMax + 1);
  ForEachNode(outer, [&](TGridNode& node, int x, int z) {
    if (!isInner(x, z)) node.SetWalkable(node.TmpWalkable());
  });
  Relink(outer);
}

std::span<const int> TGridGraph::ErosionDirections() const {
  // The first four directions are those along the axes.
  return std::span(hexagonNeighbourIndices).first(neighbours == NumNeighbours::Six ? 6 : 4);
}

bool TGridGraph::ErosionAnyFalseConnections(const TGridNode& node) {
  for (int direction : ErosionDirections()) {
    if (!HasNodeConnection(node, direction)) return true;
  }
  return false;
}

void TGridGraph::ErodeWalkableArea(int xmin, int zmin, int xmax, int zmax) {
  if (!IsScanned()) return;
  const GridRect rect{xmin, xmax - 1, zmin, zmax - 1};
  if (erosionUseTags) return ErodeWithTags(rect);
  // Links are rebuilt between the rings, not within one, so each ring takes off a single layer
  // whatever the order of visits. An isolated block of 5 by 5 nodes shrinks to 3 by 3, then to one
  // node.
  for (int ring = 0; ring < erodeIterations; ++ring) {
    ForEachNode(rect, [&](TGridNode& node, int, int) {
      if (node.Walkable() && ErosionAnyFalseConnections(node)) node.SetWalkable(false);
    });
    Relink(rect);
    ForgetAreas();
  }
}

void TGridGraph::ErodeWithTags(const GridRect& rect) {
  // A sum of 31 is still accepted. The 64-bit addition cannot overflow, even with extreme
  // settings.
  if (std::int64_t{erodeIterations} + erosionFirstTag > 31) {
    engine::LogError(
        "Too few tags available for {} erode iterations and starting with tag {} (erodeIterations+erosionFirstTag > "
        "31)",
        erodeIterations, erosionFirstTag);
    return;
  }
  if (erosionFirstTag < 1) {
    engine::LogError("First erosion tag must be greater or equal to 1");
    return;
  }
  const auto first = static_cast<std::uint32_t>(erosionFirstTag);
  // Ring 0 tags the nodes with a missing link. Later rings hand the next tag to the neighbours of
  // nodes tagged before; a node tagged in the current ring does not pass it on yet. With first = 1
  // and three rings, the tags are 1, 2 and 3 going inwards.
  for (int ring = 0; ring < erodeIterations; ++ring) {
    const std::uint32_t tag = first + ring;
    ForEachNode(rect, [&](TGridNode& node, int, int) {
      if (!node.Walkable()) return;
      if (node.Tag() >= first && node.Tag() < tag) {
        for (int direction : ErosionDirections()) {
          TGridNode* next = GetNodeConnection(node, direction);
          if (next && (next->Tag() < first || next->Tag() > tag)) next->SetTag(tag);
        }
      } else if (ring == 0 && ErosionAnyFalseConnections(node)) {
        node.SetTag(first);
      }
    });
  }
}
