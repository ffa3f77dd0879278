#pragma once

#include "engine/math/Bounds.h"

namespace engine {

class SceneObject;

// The box around all widgets at and below an object, as seen from another object (its own space when there is none).
// Empty, at the origin, where there are no widgets.
Bounds WidgetBounds(const SceneObject& object, const SceneObject* relativeTo = nullptr, bool includeInactive = false);

}  // namespace engine
