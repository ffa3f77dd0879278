#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// The usual pop-up: its view grows and shrinks along two curves.
class PopupBaseType1 : public PopupLayout {
 public:
  void OnSetupViewTransform() override;

  virtual void UnderMaintenanceBreak();
  virtual void UnderMaintenanceBreak(bool maintenanceMode);

  // For the way out of a view that may have been opened from another one: leads back there, or into the town.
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
