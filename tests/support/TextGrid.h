/*
 * Turns rows of letters into a path graph whose nodes link to up to eight neighbours. Scan() makes
 * one node per letter and links the nodes only after all letters are read, because a link depends
 * on both of its ends. From then on the nodes find their neighbours through the link bits in
 * gridFlags and through byIndex. UpdateArea() changes nodes in place and links them again, so
 * references to nodes stay valid until the next Scan().
 */
#pragma once

#include "engine/pathfinding/GraphUpdate.h"
#include "engine/pathfinding/GridNodeBase.h"
#include "engine/pathfinding/PathFinder.h"

#include <deque>
#include <string>
#include <vector>

// A path graph drawn as text. Each letter is a node one unit wide: '.' is ground, '#' a wall, a digit is ground with
// that tag. The first row lies at z 0, the first column at x 0.
class TextGrid : public engine::PathGraph {
 public:
  // Bit i of gridFlags, offsets[i] and kSteps[i] in Link() all mean the same direction and must
  // keep the same order. Directions 0 to 3 are straight: lower z, higher x, higher z, lower x.
  // Directions 4 to 7 are diagonal, and diagonal i lies between the straight directions i - 4 and
  // (i - 3) & 3.
  class Node : public engine::GridNodeBase {
   public:
    explicit Node(TextGrid& grid) : grid(grid) {}

    void GetConnections(const std::function<void(GraphNode&)>& visit) override {
      for (int i = 0; i < 8; i++) {
        if (gridFlags >> i & 1) visit(Next(i));
      }
      GridNodeBase::GetConnections(visit);
    }
    void FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) override { GraphNode::FloodFill(stack, area); }
    void Open(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) override {
      for (int i = 0; i < 8; i++) {
        // Costs are in thousandths of a unit, like positions: 1000 for a straight step and 1414,
        // about 1000 times the root of 2, for a diagonal one.
        if (gridFlags >> i & 1) search.Offer(path, record, Next(i), i < 4 ? 1000 : 1414);
      }
      GridNodeBase::Open(path, record, search);
    }
    void UpdateRecursiveG(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) override {
      record.UpdateG(path);
      search.Push(record);
      for (int i = 0; i < 8; i++) {
        if (!(gridFlags >> i & 1)) continue;
        engine::SearchRecord& next = search.Record(Next(i));
        // Follows only neighbours that were reached through this node. The check of searchId
        // leaves out records that still hold a parent from an earlier search.
        if (next.parent == &record && next.searchId == search.Id()) Next(i).UpdateRecursiveG(path, next, search);
      }
      GridNodeBase::UpdateRecursiveG(path, record, search);
    }
    bool GetPortal(const GraphNode& other, std::vector<engine::Vector3>& left, std::vector<engine::Vector3>& right,
                   bool) const override {
      for (int i = 0; i < 8; i++) {
        if (!(gridFlags >> i & 1) || &Next(i) != &other) continue;
        // The portal is a line across the step, through the point halfway between the two nodes. A
        // straight step gets the whole edge that the nodes share, half a unit to each side. On a
        // diagonal step the nodes share only a corner, so a side without a link gets no room,
        // while 1.4142 reaches the far corner of the free node on that side.
        engine::Vector3 middle = (position.ToWorld() + other.position.ToWorld()) * 0.5f;
        engine::Vector3 side = Cross(engine::Vector3::Up(), other.position.ToWorld() - position.ToWorld()).Normalized();
        // On a diagonal step, a path may swerve into the two nodes beside it if they are free.
        float leftRoom = i < 4                ? 0.5f
                         : Links((i + 1) & 3) ? 1.4142f
                                              : 0,
              rightRoom = i < 4          ? 0.5f
                          : Links(i - 4) ? 1.4142f
                                         : 0;
        left.push_back(middle - side * leftRoom);
        right.push_back(middle + side * rightRoom);
        return true;
      }
      return false;
    }

   private:
    bool Links(int direction) const { return gridFlags >> direction & 1; }
    // Does not check for the grid's border. It may only be called for directions whose bit is set,
    // since Link() sets none that lead outside.
    Node& Next(int direction) const {
      return *grid.byIndex[static_cast<std::size_t>(gridIndex + grid.offsets[direction])];
    }
    TextGrid& grid;
  };

  explicit TextGrid(std::vector<std::string> rows) : rows(std::move(rows)) {}

  // Needs at least one row, and no row may be shorter than the first, which sets the width.
  void Scan() override {
    width = static_cast<int>(rows[0].size());
    // Steps in gridIndex, which is z * width + x. With a width of 5, direction 5 (one to higher x,
    // one to higher z) adds 6.
    int directions[8] = {-width, 1, width, -1, -width + 1, width + 1, width - 1, -width - 1};
    std::copy(directions, directions + 8, offsets);
    nodes.clear();
    for (std::size_t z = 0; z < rows.size(); z++) {
      for (int x = 0; x < width; x++) {
        Node& node = nodes.emplace_back(*this);
        // Has to be set before Read(), which derives the letter's row and column from it.
        node.gridIndex = static_cast<int>(nodes.size()) - 1;
        node.SetGraphIndex(GraphIndex());
        node.position = {x * 1000, 0, static_cast<int>(z) * 1000};
        Read(node);
      }
    }
    byIndex.clear();
    for (Node& node : nodes) byIndex.push_back(&node);
    for (Node& node : nodes) Link(node);
  }
  void GetNodes(const std::function<bool(engine::GraphNode&)>& visit) override {
    for (Node& node : nodes) {
      if (!visit(node)) return;
    }
  }
  // Rounds to the closest node and clamps to the grid: with a width of 3, an x of 2.6 becomes 3
  // and then 2. The filter is ignored, so the result can be a wall.
  engine::NearestNode GetNearest(const engine::Vector3& point, const engine::NodeFilter&, engine::GraphNode*) override {
    int x = std::clamp(static_cast<int>(std::lround(point.x)), 0, width - 1);
    int z = std::clamp(static_cast<int>(std::lround(point.z)), 0, static_cast<int>(rows.size()) - 1);
    return Near(At(x, z), point);
  }
  // Compares all nodes that the filter accepts. Among equally near ones the first in the grid
  // wins, and if none is accepted the result has no node.
  engine::NearestNode GetNearestForce(const engine::Vector3& point, const engine::NodeFilter& filter) override {
    engine::NearestNode best;
    for (Node& node : nodes) {
      engine::NearestNode near = Near(node, point);
      if (filter.Accepts(node) &&
          (!best.node || Distance(near.clampedPosition, point) < Distance(best.clampedPosition, point)))
        best = near;
    }
    return best;
  }
  void UpdateArea(engine::GraphUpdate& update) override {
    for (Node& node : nodes) {
      if (!update.bounds.Contains(node.position.ToWorld())) continue;
      update.WillUpdateNode(node);
      // Takes the letter from `rows` again, which undoes earlier changes to walkability and tag
      // before this update applies its own.
      if (update.refresh) Read(node);
      update.Apply(node);
    }
    // Links all nodes, not only those in the bounds, because a node that becomes a wall or free
    // ground also changes the links of its neighbours outside.
    for (Node& node : nodes) Link(node);
  }

  Node& At(int x, int z) { return nodes[static_cast<std::size_t>(z * width + x)]; }

  std::vector<std::string> rows;
  std::deque<Node> nodes;
  std::vector<Node*> byIndex;  // for quicker access than through the deque
  int width = 0, offsets[8] = {};

 private:
  static engine::NearestNode Near(Node& node, const engine::Vector3& point) {
    engine::Vector3 center = node.position.ToWorld();
    return {&node, engine::Bounds{center, {0.5f, 0, 0.5f}}.ClosestPoint(point)};
  }
  void Read(Node& node) {
    char letter =
        rows[static_cast<std::size_t>(node.gridIndex / width)][static_cast<std::size_t>(node.gridIndex % width)];
    node.SetWalkable(letter != '#');
    node.SetTag(letter >= '0' && letter <= '9' ? static_cast<std::uint32_t>(letter - '0') : 0);
  }
  // Links the node to its free neighbours. A diagonal link needs free ground on at least one side.
  void Link(Node& node) {
    constexpr int kSteps[8][2] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}};
    int links = 0, x = node.gridIndex % width, z = node.gridIndex / width;
    for (int i = 0; i < 8; i++) {
      int nx = x + kSteps[i][0], nz = z + kSteps[i][1];
      bool inside = nx >= 0 && nz >= 0 && nx < width && nz < static_cast<int>(rows.size());
      // A diagonal looks at the straight links found earlier in this same loop, so directions 0 to
      // 3 must come first. Direction 4, for example, needs link 0 or link 1.
      bool open = i < 4 || ((links >> (i - 4) & 1) || (links >> ((i - 3) & 3) & 1));
      if (inside && open && node.Walkable() && At(nx, nz).Walkable()) links |= 1 << i;
    }
    node.gridFlags = static_cast<std::uint16_t>(links);
  }
};
