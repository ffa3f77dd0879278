#pragma once

#include "engine/math/Ray.h"
#include "engine/scene/Ref.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace engine {
class SceneObject;
}

// Functions for the states in which the player drags something over the cells.
namespace PlaceHelper {

using Excludes = std::vector<engine::Ref<engine::SceneObject>>;

// Switches the overlay camera on or off. It draws the held object over everything else.
void ShowOverlayCamera(bool active);

engine::Vector3 ScreenCentre();
// Call this every frame: moves the camera if `screenPos` is near the border of the screen.
void ScrollAtEdge(const engine::Vector3& screenPos);
// Turns the camera to `place` if that is outside the screen or near its border.
void KeepInView(const engine::Vector3& place);
// Moves the camera by the finger's last movement.
void PanCamera(const engine::Vector3& screenPos);

// Returns the nearest point that the ray hits on the layers of the mask, ignoring the objects in `excludes`.
std::optional<engine::Vector3> FindGroundPoint(const engine::Ray& ray, std::uint32_t layerMask,
                                               const Excludes& excludes);

// Returns the direction after one tap on the rotate button. The order is south, west, north, east.
Kivra::Blueprint::Direction Turn(Kivra::Blueprint::Direction direction);

}  // namespace PlaceHelper
