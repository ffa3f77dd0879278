#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

// Points to the house, also from the screen's edge. (The beginning of it.)
class HouseLocatorWidget final : public PopupBaseType0 {
 public:
  void UpdatePosition() { engine::Pending("HouseLocatorWidget.UpdatePosition"); }
  void SetHideTimer(float /*seconds*/) { engine::Pending("HouseLocatorWidget.SetHideTimer"); }

  engine::Ref<engine::SceneObject> attachTr;
};
