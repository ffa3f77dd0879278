/*
 * Finds the ground below a place, or the object a character stands on, by casting a ray straight
 * down through the physics scene. Grid positions become logic positions, and those become physic
 * positions, so each family of functions ends in one that does the cast. A ray starts a fixed
 * height above the given position and has a limited length, which together set the range of
 * heights that can be found. Searches that ignore an object share one static buffer and therefore
 * must not run on several threads at once.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/world/helpers/MathFunctions.h"

using engine::Collider;
using engine::Ray;
using engine::RayHit;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
namespace Physics = engine::Physics;

namespace MathFunctions {
namespace {

// A start height and a length give the range searched: from a position at height 0, the height
// functions look from 35 down to -5 and the point functions from 39 down to -1.
constexpr float kGroundPointStart = 39, kGroundHeightStart = 35, kLength = 40, kCharacterHitLength = 100;

// Reused by all searches that ignore an object, to avoid allocations.
RayHit raycastHits[20];

Ray Down(const Vector3& pos, float startHeight) { return Ray(pos + Vector3::Up() * startHeight, -Vector3::Up()); }

float HeightOf(const RayHit& hit) { return hit ? hit.point.y : InvalidHeight; }

// The single cast settles the usual case. Only if its nearest hit belongs to exceptObject does the
// search go through everything along the ray.
float ProbeHeight(const Vector3& pos, float startHeight, std::uint32_t layerMask, const SceneObject* exceptObject) {
  Ray ray = Down(pos, startHeight);
  RayHit nearest = Physics::Raycast(ray, kLength, static_cast<int>(layerMask));
  if (!exceptObject || !nearest || !nearest.collider->object->IsChildOf(exceptObject)) return HeightOf(nearest);

  float highest = InvalidHeight;
  std::size_t count = Physics::RaycastInto(raycastHits, ray, kLength, static_cast<int>(layerMask));
  for (std::size_t i = 0; i < count; ++i) {
    // The highest point is kept, so the order of the hits does not matter. If all of them belong
    // to exceptObject, the result stays InvalidHeight.
    if (!raycastHits[i].collider->object->IsChildOf(exceptObject)) highest = std::max(highest, raycastHits[i].point.y);
  }
  return highest;
}

}  // namespace

Vector3 GetRayCastPhysicPosByPhysicPos(const Vector3& pos, std::uint32_t layerMask) {
  return Physics::Raycast(Down(pos, kGroundPointStart), kLength, static_cast<int>(layerMask)).point;
}
Vector3 GetRayCastPhysicPosByLogicPos(Vector2 pos, std::uint32_t layerMask) {
  return GetRayCastPhysicPosByPhysicPos(GetWorldPhysicPosByLogicPos(pos, 0), layerMask);
}
Vector3 GetRayCastPhysicPosByGridPos(GridPos pos, std::uint32_t layerMask) {
  return GetRayCastPhysicPosByLogicPos(GetLogicPosByGridPos(pos), layerMask);
}

float GetRaycastHeightByPhysicPos(const Vector3& pos, std::uint32_t layerMask, const SceneObject* exceptObject) {
  return ProbeHeight(pos, kGroundHeightStart, layerMask, exceptObject);
}
float GetRaycastHeightByLogicPos(Vector2 pos, std::uint32_t layerMask, const SceneObject* exceptObject) {
  return GetRaycastHeightByPhysicPos(GetWorldPhysicPosByLogicPos(pos, 0), layerMask, exceptObject);
}
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask) {
  return GetRaycastHeightByLogicPos(GetLogicPosByGridPos(pos), layerMask);
}

float GetRaycastHeightByLogicPos(Vector2 pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask) {
  Ray ray = Down(GetWorldPhysicPosByLogicPos(pos, 0), kGroundHeightStart);
  RayHit hit = Physics::Raycast(ray, kLength, static_cast<int>(layerMask));
  // The mask is shifted by the layer number: for layer 3, a mask of 8 gives 1 and passes. Expected
  // ground that lies below a hit on another layer does not count.
  return hit && (expectedLayerMask >> hit.collider->object->Layer() & 1) ? hit.point.y : InvalidHeight;
}
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask) {
  return GetRaycastHeightByLogicPos(GetLogicPosByGridPos(pos), layerMask, expectedLayerMask);
}

// The ray starts at the head instead of far above, so a roof over the character is not taken for
// ground. With feet at 2 and a size of 1.6, it runs from 3.6 down to -36.4.
float GetCharacterHeightByPhysicPos(const Vector3& pos, float size, std::uint32_t layerMask,
                                    const SceneObject* exceptObject) {
  return ProbeHeight(pos, size, layerMask, exceptObject);
}
float GetCharacterHeightByLogicPos(Vector2 pos, float height, float size, std::uint32_t layerMask,
                                   const SceneObject* exceptObject) {
  return GetCharacterHeightByPhysicPos(GetWorldPhysicPosByLogicPos(pos, height), size, layerMask, exceptObject);
}

SceneObject* GetCharacterHitByPhysicPos(const Vector3& pos, std::uint32_t layerMask) {
  RayHit hit = Physics::Raycast(Down(pos, characterSize), kCharacterHitLength, static_cast<int>(layerMask));
  return hit ? hit.collider->object : nullptr;
}
SceneObject* GetCharacterHitByLogicPos(Vector2 pos, float height, std::uint32_t layerMask) {
  return GetCharacterHitByPhysicPos(GetWorldPhysicPosByLogicPos(pos, height), layerMask);
}

bool IsInclude(const std::vector<Collider*>& excepts, const Collider* hit) {
  return std::find(excepts.begin(), excepts.end(), hit) != excepts.end();
}

}  // namespace MathFunctions
