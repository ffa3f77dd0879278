#pragma once

#include "engine/math/Matrix.h"
#include "engine/physics/Physics.h"

namespace engine {

class GraphData;

// Examines the scene when a graph is made from it: finds the ground under a node, and whether a character has room
// there.
class GraphProbe {
 public:
  bool testsObstacles = true, testsHeight = true;
  float diameter = 1;      // of the character, in nodes
  float height = 2;        // of the character, from the ground to the head
  float fromHeight = 100;  // how far above the node the search for the ground begins
  int obstacleLayers = Physics::kAllLayers, groundLayers = Physics::kAllLayers;
  Vector3 up = Vector3::Up();

  void Prepare(const Matrix& graphToWorld, float nodeSize);
  // Returns the ground under the point and sets `hit` to the collider there. Without ground, returns the point itself
  // and sets `found` to false. If heights are not tested, there is ground everywhere.
  Vector3 FindGround(const Vector3& point, RayHit& hit, bool& found) const;
  // Whether a character has room at the point. Always true if obstacles are not tested.
  bool IsFree(const Vector3& point) const;

  void Write(GraphData& data) const;
  void Read(GraphData& data);

 private:
  float radius_ = 0.5f;  // in world units
};

}  // namespace engine
