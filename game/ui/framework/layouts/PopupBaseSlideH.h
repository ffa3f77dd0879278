#pragma once

#include "game/ui/framework/layouts/PopupLayout.h"

// Slides in from a side of the screen, and back.
class PopupBaseSlideH : public PopupLayout {
 public:
  void Awake() override;
  void OnSetupViewTransform() override;

  float expandDuration = 0.5f;
  float shrinkDuration = 0.5f;
  int slideFromX = 0;  // where it is hidden: beyond the safe area, too
  int slideToX = 0;

 protected:
  void PlayExpand() override;
  int PlayShrink() override;

 private:
  int originalSlideFromX = 0;  // as the template says
};
