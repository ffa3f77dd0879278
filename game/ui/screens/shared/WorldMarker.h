#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/ui/framework/WidgetBase.h"

#include <string_view>

// A small sign that floats over a thing of the town. It grows in and shrinks away, by the UIPropTweenShowHide beside
// it, whenever the player turns to something else or goes through a door.
class WorldMarker : public WidgetBase {
 public:
  void Awake() override;

  // Set it to have the marker decide anew, in the next frame, whether it is seen.
  engine::ReactiveValue<bool> ViewIsDirty;

 protected:
  // Outdoors, and not in the bird's-eye view.
  virtual bool IsSeen() const;
  // That screen is open as the view.
  static bool IsViewOpen(std::string_view widgetID);
};

// One with two looks: something can be delivered, or accepted.
class TipsMarker : public WorldMarker {
 public:
  void ShowDeliverable() { ShowFace(false); }
  void ShowAcceptable() { ShowFace(true); }

  engine::Ref<engine::SceneObject> Deliverable, Acceptable;

 private:
  void ShowFace(bool isAcceptable);
};
