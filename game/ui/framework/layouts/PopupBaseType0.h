#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupLayout.h"

// A simple pop-up: its view grows while the whole panel fades in. To close, it fades out.
class PopupBaseType0 : public PopupLayout {
 public:
  void OnSetupViewTransform() override;

  engine::Ref<engine::Panel> panel;
  engine::Vector3 shrinkScale{0.5f, 0.5f, 0.5f};
  engine::Vector3 expandScale{1, 1, 1};
  float shrinkDuration = 0.3f;
  float expandDuration = 0.3f;

 protected:
  void PoseForExpand() override;
  void PlayExpand() override;
  int PlayShrink() override;
};
