/*
 * Merges the boxes of all matching widgets into one; the first box replaces the default one
 * instead of being merged with it, so that the origin does not stretch the result.
 */
#include "engine/widgets/WidgetBounds.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Widget.h"

namespace engine {

Bounds WidgetBounds(const SceneObject& object, const SceneObject* relativeTo, bool includeInactive) {
  Bounds bounds;
  bool isFirst = true;
  for (const Widget* widget : object.GetComponentsInChildren<Widget>(includeInactive)) {
    if (!widget->IsEnabled() && !includeInactive) continue;
    Bounds one = widget->BoundsIn(relativeTo ? *relativeTo : object);
    if (isFirst) {
      bounds = one;
    } else {
      bounds.Encapsulate(one);
    }
    isFirst = false;
  }
  return bounds;
}

}  // namespace engine
