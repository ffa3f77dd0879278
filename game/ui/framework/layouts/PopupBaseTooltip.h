#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// A tooltip: its view grows, and disappears at once when it is closed.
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
