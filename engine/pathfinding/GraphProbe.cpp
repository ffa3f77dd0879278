/*
 * Probes the physics scene with a ray for the ground and a capsule for free room. Prepare() must
 * run before IsFree(), as it turns the diameter from nodes into world units.
 */
#include "engine/pathfinding/GraphProbe.h"

#include "engine/pathfinding/GraphData.h"

namespace engine {

void GraphProbe::Prepare(const Matrix& graphToWorld, float nodeSize) {
  up = graphToWorld.Direction(Vector3::Up());
  radius_ = diameter * nodeSize / 2;
}

Vector3 GraphProbe::FindGround(const Vector3& point, RayHit& hit, bool& found) const {
  hit = {};
  found = true;
  if (!testsHeight) return point;
  Vector3 upwards = up.Normalized();
  // Reaches slightly below the point, so that ground at exactly its height is not missed through
  // rounding. With `fromHeight` 100 the ray is 100.005 long.
  hit = Physics::Raycast({point + upwards * fromHeight, -upwards}, fromHeight + 0.005f, groundLayers, Triggers::Ignore);
  found = static_cast<bool>(hit);
  return hit ? hit.point : point;
}

bool GraphProbe::IsFree(const Vector3& point) const {
  if (!testsObstacles) return true;
  // Starts slightly above the ground, which would count as an obstacle otherwise.
  Vector3 upwards = up.Normalized();
  Vector3 feet = point + upwards * (radius_ + 0.01f);
  // The ends are the centres of the round caps: height 2 and radius 0.5 give 0.51 and 1.5. For a
  // low, wide character the maximum keeps the head from sinking below the feet.
  Vector3 head = point + upwards * std::max(height - radius_, radius_ + 0.01f);
  return Physics::OverlapCapsule(feet, head, radius_, obstacleLayers, Triggers::Ignore).empty();
}

void GraphProbe::Write(GraphData& data) const {
  data.WriteBool(testsObstacles);
  data.WriteBool(testsHeight);
  for (float measure : {diameter, height, fromHeight}) data.WriteFloat(measure);
  data.WriteInt32(obstacleLayers);
  data.WriteInt32(groundLayers);
}

// Must keep the order of Write().
void GraphProbe::Read(GraphData& data) {
  testsObstacles = data.ReadBool();
  testsHeight = data.ReadBool();
  for (float* measure : {&diameter, &height, &fromHeight}) *measure = data.ReadFloat();
  obstacleLayers = data.ReadInt32();
  groundLayers = data.ReadInt32();
}

}  // namespace engine
