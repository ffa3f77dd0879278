#pragma once

#include "game/ui/framework/layouts/PopupLayout.h"

// A pop-up that slides in from the left or the right and back again.
class PopupBaseSlideH : public PopupLayout {
 public:
  void Awake() override;
  void OnSetupViewTransform() override;

  float expandDuration = 0.5f;
  float shrinkDuration = 0.5f;
  int slideFromX = 0;  // position of the hidden view, which includes the safe area's margin
  int slideToX = 0;

 protected:
  void PlayExpand() override;
  int PlayShrink() override;

 private:
  int originalSlideFromX = 0;  // value from the template
};
