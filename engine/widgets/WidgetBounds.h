#pragma once

#include "engine/math/Bounds.h"

namespace engine {

class SceneObject;

// Returns the box around all widgets on an object and below it, in the space of `relativeTo`, or of the object itself
// if that is nullptr. Without widgets, the box is empty and at the origin.
Bounds WidgetBounds(const SceneObject& object, const SceneObject* relativeTo = nullptr, bool includeInactive = false);

}  // namespace engine
