#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// The usual pop-up: its view grows when it opens and shrinks when it closes.
class PopupBaseType1 : public PopupLayout {
 public:
  void OnSetupViewTransform() override;

  virtual void UnderMaintenanceBreak();
  virtual void UnderMaintenanceBreak(bool maintenanceMode);

  // Closes the view. Returns to the view from which this one was opened if the two belong together, otherwise to the
  // town.
  void CloseOrBack();

  engine::Vector3 initialScale;
  float expandDuration = 0.45f;
  float shrinkDuration = 0.3f;
  engine::Curve expandCurve, shrinkCurve;

 protected:
  void PoseForExpand() override;
  void PlayExpand() override;
  int PlayShrink() override;

 private:
  bool _isMaintenanceMode = false;
};
