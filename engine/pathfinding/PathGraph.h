#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/pathfinding/GraphNode.h"
#include "engine/pathfinding/NodeFilter.h"
#include "engine/scene/Ref.h"

#include <functional>
#include <vector>

namespace engine {

class GraphUpdate;

// The nodes of a part of the world, such as the town or a room, and where they lie. Owned by the path finder.
class PathGraph : public Watchable {
 public:
  // Where a straight line meets a place that is not walkable.
  struct LineHit {
    Vector3 origin, point;
    GraphNode* node = nullptr;       // the last node before the obstacle
    Vector3 tangentOrigin, tangent;  // the side of the obstacle that was hit
  };
  using DrawLine = std::function<void(const Vector3& from, const Vector3& to, const Color& color)>;

  std::uint32_t initialPenalty = 0;
  bool drawsDebugLines = true;

  // Index of the graph in PathFinder::Graphs(), and of its bit in Path::graphs.
  std::uint32_t GraphIndex() const { return graphIndex_; }
  const Matrix& GraphToWorld() const { return toWorld_; }
  const Matrix& WorldToGraph() const { return fromWorld_; }
  void SetMatrix(const Matrix& graphToWorld);
  // Moves all nodes along when the graph's matrix changes from `oldToWorld` to `newToWorld`.
  void RelocateNodes(const Matrix& oldToWorld, const Matrix& newToWorld);

  // Call this after ways have opened or closed: the areas are then numbered again before the next search.
  void ForgetAreas() { knowsAreas_ = false; }

  // Creates the nodes again.
  virtual void Scan() = 0;
  // Calls `visit` for each node until it returns false.
  virtual void GetNodes(const std::function<bool(GraphNode&)>& visit) = 0;
  virtual int CountNodes();
  // Returns the nearest node quickly. It may be one that the filter does not accept.
  virtual NearestNode GetNearest(const Vector3& point, const NodeFilter& filter, GraphNode* hint = nullptr) = 0;
  // Returns the nearest node that the filter accepts.
  virtual NearestNode GetNearestForce(const Vector3& point, const NodeFilter& filter) = 0;
  virtual void UpdateArea(GraphUpdate& update) = 0;
  // Returns true if the straight line meets an obstacle. Adds the nodes that the line crosses to `trace`.
  virtual bool Linecast(const Vector3& from, const Vector3& to, GraphNode* hint = nullptr, LineHit* hit = nullptr,
                        std::vector<GraphNode*>* trace = nullptr);

  virtual void WriteNodes(GraphData&) {}
  virtual void ReadNodes(GraphData&) {}
  virtual void WriteSettings(GraphData& data);
  virtual void ReadSettings(GraphData& data);
  virtual void AfterLoading() {}

  virtual void DrawDebug(const DrawLine&, bool /*withNodes*/) {}
  // Returns the colour of the node's area.
  static Color DebugColor(const GraphNode& node);

 private:
  friend class PathFinder;

  std::uint32_t graphIndex_ = 0;
  bool knowsAreas_ = false;
  Matrix toWorld_, fromWorld_;
};

}  // namespace engine
