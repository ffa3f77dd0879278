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

// What all states do alike in which a finger drags something over the cells.
namespace PlaceHelper {

using Excludes = std::vector<engine::Ref<engine::SceneObject>>;

// It draws what is held over everything else.
void ShowOverlayCamera(bool active);

engine::Vector3 ScreenCentre();
// One frame's step of the camera, if that point of the screen is near its border.
void ScrollAtEdge(const engine::Vector3& screenPos);
// The camera goes there when that place is off the screen, or near its border.
void KeepInView(const engine::Vector3& place);
// The camera follows the finger's last step.
void PanCamera(const engine::Vector3& screenPos);

// The nearest point on these layers that is no part of what is excluded.
std::optional<engine::Vector3> FindGroundPoint(const engine::Ray& ray, std::uint32_t layerMask,
                                               const Excludes& excludes);

// What the rotate button turns it to: South, West, North, East.
Kivra::Blueprint::Direction Turn(Kivra::Blueprint::Direction direction);

}  // namespace PlaceHelper
