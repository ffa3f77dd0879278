#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// Pops up at what it tells about, and vanishes at once.
class PopupBaseTooltip : public PopupLayout {
 public:
  void OnSetupViewTransform() override;

  engine::Vector3 initialScale;
  float expandDuration = 0.3f;
  engine::Curve expandCurve;

 protected:
  void PoseForExpand() override;
  void PlayExpand() override;
  int PlayShrink() override;
};
