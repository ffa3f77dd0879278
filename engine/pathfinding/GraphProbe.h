#pragma once

#include "engine/math/Matrix.h"
#include "engine/physics/Physics.h"

namespace engine {

class GraphData;

// How a graph looks at the scene when it is made from what stands there: finds the ground under a node, and whether
// somebody has room on it.
class GraphProbe {
 public:
  bool testsObstacles = true, testsHeight = true;
  float diameter = 1;      // of somebody, in nodes
  float height = 2;        // from the ground to the head
  float fromHeight = 100;  // how far above the node the look for the ground begins
  int obstacleLayers = Physics::kAllLayers, groundLayers = Physics::kAllLayers;
  Vector3 up = Vector3::Up();

  void Prepare(const Matrix& graphToWorld, float nodeSize);
  // The ground under the point, and what was hit there. Without ground the point itself, and a hit that is false; when
  // heights are not tested, there is ground everywhere.
  Vector3 FindGround(const Vector3& point, RayHit& hit, bool& found) const;
  // Nothing solid stands there.
  bool IsFree(const Vector3& point) const;

  void Write(GraphData& data) const;
  void Read(GraphData& data);

 private:
  float radius_ = 0.5f;  // in world units
};

}  // namespace engine
