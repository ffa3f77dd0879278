#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/ui/framework/WidgetBase.h"

#include <string_view>

// A small sign that floats over a thing of the town. It is shown or hidden when the player turns to something else or
// goes through a door; the UIPropTweenShowHide beside it animates that.
class WorldMarker : public WidgetBase {
 public:
  void Awake() override;

  // Set this to let the marker check in the next frame whether it is seen.
  engine::ReactiveValue<bool> ViewIsDirty;

 protected:
  // Whether the marker is to be seen: outdoors, but not in the bird's-eye view.
  virtual bool IsSeen() const;
  // Whether the screen `widgetID` is open as a view.
  static bool IsViewOpen(std::string_view widgetID);
};

// A marker with two looks: one for something that can be delivered, one for something that can be accepted.
class TipsMarker : public WorldMarker {
 public:
  void ShowDeliverable() { ShowFace(false); }
  void ShowAcceptable() { ShowFace(true); }

  engine::Ref<engine::SceneObject> Deliverable, Acceptable;

 private:
  void ShowFace(bool isAcceptable);
};
