/*
 * Finds HUD elements by path; the root is looked up once and kept.
 */
#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include "game/ui/screens/hud/MainHUDWidget.h"

engine::SceneObject* MainHUDPart::Element(std::string_view path) const {
  if (!root_) root_ = GetComponentInParent<MainHUDWidget>(true)->object;
  return root_->Find(path);
}
