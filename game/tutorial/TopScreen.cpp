#include "game/tutorial/TopScreen.h"

#include "engine/widgets/Panel.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"

#include <fmt/format.h>

using engine::SceneObject;

bool TopScreen::IsOpen(const SceneObject& widget) {
  using enum WidgetBaseEx::WidgetState;
  auto* screen = widget.GetComponent<WidgetBaseEx>();
  return widget.IsActive() && (!screen || screen->currentState != Shrinked || screen->reqState == Expanded);
}

SceneObject* TopScreen::Find() {
  SceneObject* top = nullptr;
  int depth = 0;
  for (SceneObject* object : WidgetManager::Instance().ToEnumerable()) {
    if (!object->GetComponent<WidgetBaseEx>() || object->GetComponent<TFollowObject>() || !IsOpen(*object)) continue;
    auto* panel = object->GetComponent<engine::Panel>();
    if (!panel || (top && panel->depth <= depth)) continue;
    auto* way = object->GetComponent<TBackNavigation>();
    bool isLeftByKey = way && way->IsEnabled();
    if (!isLeftByKey && !WidgetManager::Instance().IsActive(fmt::format("Backscreen-{}", panel->depth - 1))) continue;
    top = object;
    depth = panel->depth;
  }
  return top;
}
