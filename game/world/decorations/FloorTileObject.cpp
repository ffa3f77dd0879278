/*
 * Changes the mesh and the rotation of a tile, and with them the way it joins its neighbours.
 */
#include "game/world/decorations/FloorTileObject.h"

#include "engine/render/shapes/MeshFilter.h"
#include "game/world/helpers/MathFunctions.h"

void FloorTileObject::SetFloorIndex(int variant, Kivra::Blueprint::Direction direction, Mesh mesh) {
  // Keeps the present mesh and angle when there is no variant to show.
  if (variant < 1) return;
  if (auto* filter = GetComponent<engine::MeshFilter>()) filter->mesh = std::move(mesh);
  object->SetLocalAngles({0, MathFunctions::GetAngleFromDirection(direction), 0});
}

void FloorTileObject::SetFloorIndexChild(int variant, Kivra::Blueprint::Direction direction, Mesh mesh,
                                         Mesh childMesh) {
  SetFloorIndex(variant, direction, std::move(mesh));
  auto* filter = object->FirstChild() ? object->FirstChild()->GetComponent<engine::MeshFilter>() : nullptr;
  // Tests the variant again, because the early return in SetFloorIndex() does not end this
  // function. Otherwise variant 0 would still replace the water.
  if (filter && variant >= 1) filter->mesh = std::move(childMesh);
}

void FloorTileObject::OnEnterOverlayRenderMode() { GOHelper::EnableOverlayRendering(object, originalLayers); }
