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

// The nodes of a part of the world, such as the town or a room, and where they lie. The path finder owns it.
class PathGraph : public Watchable {
 public:
  // Where a straight line meets what is not walkable.
  struct LineHit {
    Vector3 origin, point;
    GraphNode* node = nullptr;       // the last one before it
    Vector3 tangentOrigin, tangent;  // the side that was hit
  };
  using DrawLine = std::function<void(const Vector3& from, const Vector3& to, const Color& color)>;

  std::uint32_t initialPenalty = 0;
  bool drawsDebugLines = true;

  // Its place in the path finder's list, and so its bit in the masks of requests.
  std::uint32_t GraphIndex() const { return graphIndex_; }
  const Matrix& GraphToWorld() const { return toWorld_; }
  const Matrix& WorldToGraph() const { return fromWorld_; }
  void SetMatrix(const Matrix& graphToWorld);
  // Takes every node along from one placing of the graph to another.
  void RelocateNodes(const Matrix& oldToWorld, const Matrix& newToWorld);

  // Ways have opened or closed: what can be reached from where is found out again before the next search.
  void ForgetAreas() { knowsAreas_ = false; }

  // Makes its nodes anew.
  virtual void Scan() = 0;
  // Until visit returns false.
  virtual void GetNodes(const std::function<bool(GraphNode&)>& visit) = 0;
  virtual int CountNodes();
  // The nearest node of all; quick, and possibly not one that the filter accepts.
  virtual NearestNode GetNearest(const Vector3& point, const NodeFilter& filter, GraphNode* hint = nullptr) = 0;
  // The nearest one that the filter accepts.
  virtual NearestNode GetNearestForce(const Vector3& point, const NodeFilter& filter) = 0;
  virtual void UpdateArea(GraphUpdate& update) = 0;
  // True when the straight line meets an obstacle. Adds the nodes that it crosses to the trace.
  virtual bool Linecast(const Vector3& from, const Vector3& to, GraphNode* hint = nullptr, LineHit* hit = nullptr,
                        std::vector<GraphNode*>* trace = nullptr);

  virtual void WriteNodes(GraphData&) {}
  virtual void ReadNodes(GraphData&) {}
  virtual void WriteSettings(GraphData& data);
  virtual void ReadSettings(GraphData& data);
  virtual void AfterLoading() {}

  virtual void DrawDebug(const DrawLine&, bool /*withNodes*/) {}
  // Each area has its own colour.
  static Color DebugColor(const GraphNode& node);

 private:
  friend class PathFinder;

  std::uint32_t graphIndex_ = 0;
  bool knowsAreas_ = false;
  Matrix toWorld_, fromWorld_;
};

}  // namespace engine
