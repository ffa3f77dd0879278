#pragma once

#include "game/ui/framework/WidgetBaseEx.h"

// What all expandable widgets have in common between a request and its animation. Each layout adds its own animation.
class PopupLayout : public WidgetBaseEx {
 public:
  void UpdateWidgetState() override;

 protected:
  // Puts the view where its expand begins.
  virtual void PoseForExpand() {}
  // The animation ends in CompleteExpand.
  virtual void PlayExpand() = 0;
  // The animation ends in CompleteShrink. Gives its tween's id, or 0 when it is over already.
  virtual int PlayShrink() = 0;

 private:
  void BeginExpand();
  void BeginShrink();
};
