#pragma once

#include "game/world/helpers/GOHelper.h"
#include "game/world/objects/FieldObject.h"

// A thing that can be drawn over everything else, so that it stays visible while the player moves it.
class OverlayObject : public FieldObject {
 public:
  void SetOverlayRenderMode(bool on);
  // Draws the model, if there is one, over everything else and stores its layers in originalLayers.
  virtual void OnEnterOverlayRenderMode() {}
  virtual void OnLeaveOverlayRenderMode();

  // Show and remove the mark of a selected thing. Most things have none.
  virtual void ShowSelectElement() {}
  virtual void HideSelectElement() {}

  GOHelper::LiftedObjects originalLayers;
  bool overlayEnabled = false;
};
