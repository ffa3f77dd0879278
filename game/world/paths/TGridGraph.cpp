/*
 * Lays a grid of nodes into the world, decides which of them are walkable and links the
 * neighbours. Scan() drives this: GenerateMatrix() turns the wanted size into width, depth and the
 * graph matrix, then each node gets its position, walkability and penalty, and
 * CalculateConnections() reads these to store the links as bits in the node. The link code shares
 * neighbourOffsets and neighbourCosts, which depend on width and nodeSize, so
 * SetUpOffsetsAndCosts() has to run before links are made or followed. Erosion comes last, when
 * all rows are linked.
 */
#include "game/world/paths/TGridGraph.h"

#include "engine/pathfinding/PathFinder.h"
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "game/foundation/LayerDef.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace {

// Returns how many whole nodes fit into the length. Allows for rounding errors.
int NodesAlong(float length, float nodeSize) {
  // Rounds down unless the quotient is within about a millionth below a whole number: 2.999999
  // counts as 3, but 2.5 gives 2. Without this, a width could shrink by one when
  // UpdateSizeFromWidthDepth() multiplies it by nodeSize and GenerateMatrix() divides it again.
  float nodes = length / nodeSize, whole = std::ceil(nodes);
  float tolerance = std::max(1e-6f * whole, 8 * std::numeric_limits<float>::denorm_min());
  return static_cast<int>(whole - nodes < tolerance ? whole : std::floor(nodes));
}

// Turns a diagonal of the grid onto the x axis, shortens x by the cosine of the angle and turns
// the result back. At 60 degrees the cosine is 0.5, so one diagonal is halved while the other
// keeps its length.
engine::Matrix IsometricSqueeze(float angle) {
  if (angle == 0) return {};
  auto turn = [](float yaw) {
    return engine::Matrix::FromParts({}, engine::Quaternion::FromAngles({0, yaw, 0}), engine::Vector3::One());
  };
  return turn(-45) * engine::Matrix::FromParts({}, {}, {std::cos(angle / engine::kDegrees), 1, 1}) * turn(45);
}

}  // namespace

// Clears the slot only while it still holds this graph, because a graph scanned later under the
// same index may have taken it over.
void TGridGraph::RemoveGridGraphFromStatic() {
  if (TGridNode::GetGridGraph(GraphIndex()) == this) TGridNode::SetGridGraph(GraphIndex(), nullptr);
}

// Here width and depth are the input, whereas GenerateMatrix() derives them from unclampedSize.
// Whoever changes width or depth by hand must come through here, or the next GenerateMatrix()
// overwrites them.
void TGridGraph::UpdateSizeFromWidthDepth() {
  unclampedSize = engine::Vector2{static_cast<float>(width), static_cast<float>(depth)} * nodeSize;
  GenerateMatrix();
}

void TGridGraph::GenerateMatrix() {
  engine::Vector2 wanted{std::abs(unclampedSize.x), std::abs(unclampedSize.y)};
  // Enlarges the nodes rather than cutting the area: a side of 2048 with nodeSize 1 leads to
  // nodeSize 2 and 1024 nodes. The larger value stays in nodeSize.
  nodeSize = std::max({nodeSize, wanted.x / kLongestSide, wanted.y / kLongestSide});
  size = {std::max(wanted.x, nodeSize), std::max(wanted.y, nodeSize)};
  width = nodeSize > 0 ? NodesAlong(size.x, nodeSize) : 0;
  depth = nodeSize > 0 ? NodesAlong(size.y, nodeSize) : 0;

  engine::Matrix squeeze = IsometricSqueeze(isometricAngle);
  auto turn = engine::Quaternion::FromAngles(rotation);
  boundsMatrix = engine::Matrix::FromParts(center, turn, {aspectRatio, 1, 1}) * squeeze;
  // The bounds are centred on `center`, but node (0, 0) starts at a corner, so the graph matrix
  // has its origin there. With a size of 10.5 and nodeSize 1, the 10 columns begin at this corner
  // and leave a strip of 0.5 free on the far side.
  engine::Vector3 corner = boundsMatrix.Point({-size.x / 2, 0, -size.y / 2});
  SetMatrix(engine::Matrix::FromParts(corner, turn, {nodeSize * aspectRatio, 1, nodeSize}) * squeeze);
}

void TGridGraph::RelocateNodes(const engine::Vector3& newCenter, const engine::Quaternion& newRotation,
                               float newNodeSize, float newAspectRatio, float newIsometricAngle) {
  // Must be read before UpdateSizeFromWidthDepth() replaces the matrix, since the base class needs
  // the old and the new one. The number of nodes is kept; only their size and place change.
  engine::Matrix before = GraphToWorld();
  center = newCenter;
  rotation = newRotation.Angles();
  nodeSize = newNodeSize;
  aspectRatio = newAspectRatio;
  isometricAngle = newIsometricAngle;
  UpdateSizeFromWidthDepth();
  PathGraph::RelocateNodes(before, GraphToWorld());
}

// Adds half a unit to reach the middle of the node: node (0, 0) is placed at (0.5, height, 0.5) in
// graph space.
engine::GraphPoint TGridGraph::GraphPointToWorld(int x, int z, float height) const {
  return engine::GraphPoint(GraphToWorld().Point({static_cast<float>(x) + 0.5f, height, static_cast<float>(z) + 0.5f}));
}

void TGridGraph::Scan() {
  auto& finder = engine::PathFinder::Active();
  // Drops the callback of an earlier scan, so that repeated scans don't pile up calls. The new one
  // holds a reference that is checked before use, because the graph may be gone when the scan
  // ends.
  finder.RemoveAfterScan(afterScan_);
  afterScan_ = finder.AddAfterScan([self = engine::Ref(this)] {
    if (self) self->OnPostScan();
  });
  if (nodeSize <= 0) return;
  GenerateMatrix();
  if (width > kLongestSide || depth > kLongestSide) {
    engine::LogError("One of the grid's sides is longer than 1024 nodes");
    return;
  }
  // This is only reported; the scan goes on and builds the ordinary links.
  if (useJumpPointSearch) {
    engine::LogError(
        "Trying to use Jump Point Search, but support for it is not enabled. Please enable it in the inspector (Grid "
        "Graph settings).");
  }
  SetUpOffsetsAndCosts();
  TGridNode::SetGridGraph(GraphIndex(), this);
  nodes.clear();  // before the new nodes are made, so that they can reuse the path finder's node numbers
  nodes = std::vector<TGridNode>(static_cast<std::size_t>(width) * depth);
  collision.Prepare(GraphToWorld(), nodeSize);
  textureData.Initialize();
  const auto [columns, rows] = LinesOfCells();
  auto make = [&](TGridNode& node, int x, int z) {
    node.SetGraphIndex(GraphIndex());
    node.gridIndex = z * width + x;
    if (columns.empty()) {
      UpdateNodePositionCollision(node, x, z, true);
    } else {
      // Without a turn, x depends only on the column and z only on the row, so the position is put
      // together from both lists.
      node.position = {columns[x].place.x, columns[x].place.y, rows[z].place.z};
      node.SetWalkable(GridSystem::Instance().IsWalkable(true, columns[x].cell.gridX, rows[z].cell.gridY));
      node.SetWalkableErosion(node.Walkable());
      ResetPenalty(node);
    }
    // Comes after the position and the penalty are set, because the picture adds to the penalty
    // and may replace the position.
    if (!textureData.data.empty()) textureData.Apply(*this, node, x, z);
  };
  // Links each row as soon as the next row exists, while both are still in the processor's cache.
  auto row = [this](int z) { return GridRect{0, width - 1, z, z}; };
  // Runs one round past the last row. With a depth of 3, the rounds make row 0, make 1 and link 0,
  // make 2 and link 1, then only link 2. Rows -1 and 3 are clipped to nothing.
  for (int z = 0; z <= depth; ++z) {
    ForEachNode(row(z), make);
    Relink(row(z - 1));
  }
  ErodeWalkableArea();
}

std::pair<std::vector<TGridGraph::Line>, std::vector<TGridGraph::Line>> TGridGraph::LinesOfCells() const {
  // A turned or squeezed grid would make x and z depend on both column and row, and measured
  // heights differ from node to node. Otherwise a grid of 100 by 80 nodes needs 180 lookups
  // instead of 8000.
  if (!useBuiltInGridSource || !isOutdoor || collision.testsHeight || rotation != engine::Vector3() || isometricAngle)
    return {};
  std::vector<Line> columns, rows;
  auto at = [this](int x, int z) {
    engine::GraphPoint place = GraphPointToWorld(x, z, 0);
    return Line{place, MathFunctions::GetGridPosByPhysicPos(place.ToWorld())};
  };
  for (int x = 0; x < width; ++x) columns.push_back(at(x, 0));
  for (int z = 0; z < depth; ++z) rows.push_back(at(0, z));
  return {columns, rows};
}

void TGridGraph::OnPostScan() {
  // Removes itself first, so that it runs once for each scan, even if the check below throws.
  engine::PathFinder::Active().RemoveAfterScan(afterScan_);
  if (autoLinkGrids && autoLinkDistLimit > 0) throw std::logic_error("Grids cannot be linked to each other");
}

void TGridGraph::SetUpOffsetsAndCosts() {
  // Costs are whole thousandths of a world unit: nodeSize 1 gives 1000 for a straight step and
  // 1414 for a diagonal one.
  auto straight = static_cast<std::uint32_t>(std::nearbyint(nodeSize * 1000));
  auto diagonal =
      uniformEdgeCosts ? straight : static_cast<std::uint32_t>(std::nearbyint(nodeSize * 1.4142135f * 1000));
  for (int direction = 0; direction < 8; ++direction) {
    // Turns a step into a distance within `nodes`. With a width of 10, direction 4 (one column on,
    // one row back) becomes -9.
    neighbourOffsets[direction] = neighbourZOffsets[direction] * width + neighbourXOffsets[direction];
    neighbourCosts[direction] = direction < 4 ? straight : diagonal;
  }
}

// Sets the position before the penalty, since ResetPenalty() may read the height. With
// resetPenalty false, the node keeps its penalty.
void TGridGraph::UpdateNodePositionCollision(TGridNode& node, int x, int z, bool resetPenalty) {
  engine::GraphPoint place = GraphPointToWorld(x, z, 0);
  if (useBuiltInGridSource) {
    engine::Vector3 point = place.ToWorld();
    if (collision.testsHeight) {
      point = MathFunctions::GetRayCastPhysicPosByPhysicPos(point, LayerDef::maskForGroundHeight);
      place = engine::GraphPoint(point);
    }
    node.position = place;
    node.SetWalkable(IsCellWalkable(point));
    if (resetPenalty) ResetPenalty(node);
  } else {
    node.position = place;
    node.SetWalkable(ProbeScene(node, resetPenalty));
  }
  node.SetWalkableErosion(node.Walkable());
}

bool TGridGraph::IsCellWalkable(const engine::Vector3& point) const {
  GridPos cell = MathFunctions::GetGridPosByPhysicPos(point);
  if (isOutdoor) return GridSystem::Instance().IsWalkable(true, cell.gridX, cell.gridY);
  // A room has several nodes in one cell, so the cell alone does not decide; the offset tells
  // which part of it is meant.
  engine::Vector3 offset = point - MathFunctions::GetWorldPhysicPosByGridPos(cell, 0);
  return GridSystem::Instance().IsWalkable(false, cell.gridX, cell.gridY, offset.x, offset.z);
}

bool TGridGraph::ProbeScene(TGridNode& node, bool resetPenalty) {
  engine::RayHit hit;
  bool hasGround = false;
  node.position = engine::GraphPoint(collision.FindGround(node.position.ToWorld(), hit, hasGround));
  if (resetPenalty) ResetPenalty(node);
  if (!hasGround) return false;
  // With maxSlope at 90 the normal is not looked at, so penaltyAngle has no effect then. A normal
  // of almost no length has no direction and is skipped too.
  if (useRaycastNormal() && collision.testsHeight && hit.normal.SquareLength() >= 1e-10f) {
    // This is the cosine of the slope: 1 on level ground, 0.5 at 60 degrees. With the default
    // factor of 100 and power of 1, a slope of 60 degrees costs 50.
    float levelness = Dot(hit.normal.Normalized(), collision.up);
    if (resetPenalty && penaltyAngle)
      AddPenalty(node, penaltyAngleFactor * (1 - std::pow(levelness, penaltyAnglePower)));
    if (levelness < std::cos(maxSlope / engine::kDegrees)) return false;
  }
  return collision.IsFree(node.position.ToWorld());
}

void TGridGraph::ResetPenalty(TGridNode& node) const {
  node.penalty = initialPenalty;
  if (penaltyPosition) {
    // Node positions count in thousandths, and so does the offset: at height 2, with offset 500
    // and factor 1, the penalty grows by 1500.
    AddPenalty(node, (static_cast<float>(node.position.y) - penaltyPositionOffset) * penaltyPositionFactor);
  }
}

void TGridGraph::AddPenalty(TGridNode& node, float amount) {
  if (std::isnan(amount)) return;
  // Sums as double, which holds every 32-bit value exactly, and limits the result instead of
  // letting it wrap: 100 plus -250 gives 0.
  double sum = static_cast<double>(node.penalty) + std::nearbyint(amount);
  node.penalty = static_cast<std::uint32_t>(std::clamp<double>(sum, 0, std::numeric_limits<std::uint32_t>::max()));
}

void TGridGraph::CalculateConnections(TGridNode& node) {
  CalculateConnections(node.gridIndex % width, node.gridIndex / width, node);
}

// Sets only the links that start at this node. After a change, the neighbours have to be
// recalculated as well, or they keep links to a node that is now blocked.
void TGridGraph::CalculateConnections(int x, int z, TGridNode& node) {
  node.ResetConnectionsInternal();
  if (!node.Walkable()) return;
  int links = 0;
  // True for nearly all nodes, and saves the check of their neighbours.
  const bool isInside = x > 0 && x < width - 1 && z > 0 && z < depth - 1;
  auto link = [&](int direction) {
    // Without this check, a step to the right from the last column would land on the first node of
    // the next row.
    if (!isInside && !Contains(x + neighbourXOffsets[direction], z + neighbourZOffsets[direction])) return;
    if (IsValidConnection(node, nodes[node.gridIndex + neighbourOffsets[direction]])) links |= 1 << direction;
  };
  if (neighbours == NumNeighbours::Six) {
    for (int direction : hexagonNeighbourIndices) link(direction);
  } else {
    for (int direction = 0; direction < 4; ++direction) link(direction);
    for (int side = 0; side < 4 && neighbours == NumNeighbours::Eight; ++side) {
      // Diagonal 4 + side lies between the directions side and side + 1, with 3 followed by 0. If
      // only direction 0 is open, cutCorners allows the diagonals 4 and 7; otherwise neither. The
      // straight links must therefore be known first.
      int waysRound = (links >> side & 1) + (links >> (side + 1) % 4 & 1);
      if (waysRound >= (cutCorners ? 1 : 2)) link(4 + side);
    }
  }
  node.SetAllConnectionInternal(links);
}

bool TGridGraph::IsValidConnection(const TGridNode& a, const TGridNode& b) const {
  if (!a.Walkable() || !b.Walkable()) return false;
  if (maxClimbAxis == 1 && a.position.y == b.position.y) return true;  // quick answer for towns, which are flat
  auto axis = maxClimbAxis == 0   ? &engine::GraphPoint::x
              : maxClimbAxis == 1 ? &engine::GraphPoint::y
                                  : &engine::GraphPoint::z;
  // Subtracts in 64 bits, because the difference of two distant coordinates may not fit into an
  // int. A maxClimb of 0.4 allows up to 400 thousandths.
  auto climb = static_cast<float>(std::abs(std::int64_t{a.position.*axis} - b.position.*axis));
  return maxClimb <= 0 || climb <= maxClimb * 1000;
}

void TGridGraph::GetNodes(const std::function<bool(engine::GraphNode&)>& visit) {
  for (TGridNode& node : nodes) {
    if (!visit(node)) return;
  }
}

TGridNode* TGridGraph::GetNodeConnection(const TGridNode& node, int direction) {
  if (!node.EdgeNode()) return GetNeighbourAlongDirection(node, direction);
  return GetNodeConnection(node.gridIndex, node.gridIndex % width, node.gridIndex / width, direction);
}

TGridNode* TGridGraph::GetNodeConnection(int index, int x, int z, int direction) {
  if (!Contains(x + neighbourXOffsets[direction], z + neighbourZOffsets[direction])) return nullptr;
  return GetNeighbourAlongDirection(nodes.at(index), direction);
}

void TGridGraph::SetNodeConnection(int index, int /*x*/, int /*z*/, int direction, bool value) {
  SetNodeConnection(nodes.at(index), direction, value);
}

bool TGridGraph::LeadsRound(const TGridNode& node, int firstStep, int secondStep) {
  const TGridNode* corner = GetNeighbourAlongDirection(node, firstStep);
  return corner && corner->Walkable() && corner->GetConnectionInternal(secondStep);
}

bool TGridGraph::CheckConnection(const TGridNode& node, int direction) {
  if (neighbours != NumNeighbours::Four || direction < 4) return HasNodeConnection(node, direction);
  // Direction 4 is tried as 0 then 1 and as 1 then 0; direction 7 as 3 then 0 and as 0 then 3.
  int first = direction - 4, second = (first + 1) % 4;
  return LeadsRound(node, first, second) && LeadsRound(node, second, first);
}

// A rectangle wholly outside comes out with its minimum above its maximum, which stands for no
// nodes: columns 12 to 15 of a grid 10 wide become 12 to 9.
GridRect TGridGraph::Clipped(const GridRect& rect) const {
  return {std::max(rect.xMin, 0), std::min(rect.xMax, width - 1), std::max(rect.yMin, 0),
          std::min(rect.yMax, depth - 1)};
}

void TGridGraph::Relink(const GridRect& rect) {
  ForEachNode(rect, [&](TGridNode& node, int x, int z) { CalculateConnections(x, z, node); });
}

void TGridGraph::TextureData::Initialize() {
  // Emptied before the checks, because Scan() takes empty data as the sign that there is no
  // picture to apply.
  data.clear();
  if (!enabled || !source || std::ranges::count(channels, ChannelUse::None) == std::ssize(channels)) return;
  if (source->Pixels().empty()) {
    engine::LogWarning("The picture of a path graph cannot be read");
    return;
  }
  auto byte = [](float part) { return static_cast<std::uint8_t>(std::lround(part * 255)); };
  ForEachCell({0, source->Width - 1, 0, source->Height - 1}, [&](int x, int z) {
    engine::Color pixel = source->PixelAt(x, z);
    data.push_back({byte(pixel.r), byte(pixel.g), byte(pixel.b)});
  });
}

void TGridGraph::TextureData::Apply(const TGridGraph& graph, TGridNode& node, int x, int z) const {
  // Nodes beyond the picture's edge stay as they are.
  if (x >= source->Width || z >= source->Height) return;
  auto& pixel = data.at(z * source->Width + x);
  for (std::size_t channel = 0; channel < channels.size(); ++channel) {
    float value = pixel[channel];
    switch (channels[channel]) {
      case ChannelUse::None:
        break;
      case ChannelUse::Penalty:
        AddPenalty(node, value * factors[channel]);
        break;
      case ChannelUse::Position:
        // The raw value from 0 to 255 is the height in graph space; the factor is not used.
        node.position = graph.GraphPointToWorld(x, z, value);
        break;
      case ChannelUse::WalkablePenalty:
        // 0 blocks the node and 1 costs nothing; with a factor of 10, a value of 3 adds 20.
        value == 0 ? node.SetWalkable(false) : AddPenalty(node, (value - 1) * factors[channel]);
        break;
    }
  }
}
