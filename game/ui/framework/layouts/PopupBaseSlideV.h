#pragma once

#include "engine/math/Curve.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// A pop-up that slides in from below and back again.
class PopupBaseSlideV : public PopupLayout {
 public:
  void OnSetupViewTransform() override;

  float heightRange = 0;
  float expandDuration = 0.95f;
  float shrinkDuration = 0.7f;
  engine::Curve expandCurve, shrinkCurve;

 protected:
  void PoseForExpand() override;
  void PlayExpand() override;
  int PlayShrink() override;

 private:
  // Moves the view: 0 is its place on the screen, -1 is `heightRange` below it.
  void PlaceView(float part);
  int Slide(const engine::Curve& curve, float seconds, void (PopupBaseSlideV::*completion)());
};
