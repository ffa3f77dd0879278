/*
 * Searches the drawn panels from front to back for the first open screen that claims the player's
 * touches. Find() combines two tests: TakesTouches() judges the kind of screen, IsOpen() its
 * state.
 */
#include "game/tutorial/TopScreen.h"

#include "engine/widgets/Panel.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"

#include <fmt/format.h>

#include <algorithm>

using engine::SceneObject;

bool TopScreen::IsOpen(const SceneObject& widget) {
  using enum WidgetBaseEx::WidgetState;
  auto* screen = widget.GetComponent<WidgetBaseEx>();
  // A widget without WidgetBaseEx is open whenever it is active. A shrunk one counts again as soon
  // as its expansion is requested.
  return widget.IsActive() && (!screen || screen->currentState != Shrinked || screen->reqState == Expanded);
}

static bool TakesTouches(const engine::Panel& panel) {
  const WidgetManager& widgets = WidgetManager::Instance();
  auto* screen = panel.object->GetComponent<WidgetBaseEx>();
  if (!screen || widgets.Find(screen->ID) != panel.object || screen->GetComponent<TFollowObject>()) return false;
  auto* way = screen->GetComponent<TBackNavigation>();
  bool isLeftByKey = way && way->IsEnabled();
  // The backscreen lies one step below its panel: for depth 20 it is "Backscreen-19".
  return isLeftByKey || widgets.IsActive(fmt::format("Backscreen-{}", panel.depth - 1));
}

SceneObject* TopScreen::Find() {
  // The panels are in the order in which they are drawn, so the search begins with the last one.
  auto panels = engine::Panel::All();
  auto top = std::ranges::find_if(panels.rbegin(), panels.rend(), [](const engine::Panel* panel) {
    return TakesTouches(*panel) && IsOpen(*panel->object);
  });
  return top == panels.rend() ? nullptr : (*top)->object;
}
