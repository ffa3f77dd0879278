#pragma once

#include "game/ui/framework/WidgetBaseEx.h"

// Base of all expandable widgets: carries out the requests to expand and to shrink. Each subclass adds its own
// animations.
class PopupLayout : public WidgetBaseEx {
 public:
  void UpdateWidgetState() override;

 protected:
  // Puts the view where the expanding animation begins.
  virtual void PoseForExpand() {}
  // Starts the animation, which has to call CompleteExpand at its end.
  virtual void PlayExpand() = 0;
  // Starts the animation, which has to call CompleteShrink at its end. Returns the id of its tween, or 0 if it has
  // already ended.
  virtual int PlayShrink() = 0;

 private:
  void BeginExpand();
  void BeginShrink();
};
