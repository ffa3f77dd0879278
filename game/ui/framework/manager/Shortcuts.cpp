#include "engine/scene/SceneObject.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

static bool IsShownHudTip(const engine::SceneObject* widget) {
  return widget->IsActiveSelf() && widget->Name().starts_with("Hudtip");
}

bool UIManager::IsActiveHudTips() const {
  return std::ranges::any_of(WidgetManager::Instance().ToEnumerable(), IsShownHudTip);
}

void UIManager::HideHudTips() {
  WidgetManager& widgets = WidgetManager::Instance();
  for (engine::SceneObject* widget : widgets.ToEnumerable()) {
    if (!IsShownHudTip(widget)) continue;
    if (auto* tip = widget->GetComponent<WidgetBase>()) widgets.Hide(tip->ID);
  }
}
