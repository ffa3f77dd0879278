#pragma once

#include "game/world/helpers/GOHelper.h"
#include "game/world/objects/FieldObject.h"

// A thing that can be drawn over everything else, so that it stays in sight while the player moves it.
class OverlayObject : public FieldObject {
 public:
  void SetOverlayRenderMode(bool on);
  // Lifts its model, if it has one, into originalLayers.
  virtual void OnEnterOverlayRenderMode() {}
  virtual void OnLeaveOverlayRenderMode();

  // Marks it as selected, if it has something for that.
  virtual void ShowSelectElement() {}
  virtual void HideSelectElement() {}

  GOHelper::LiftedObjects originalLayers;
  bool overlayEnabled = false;
};
