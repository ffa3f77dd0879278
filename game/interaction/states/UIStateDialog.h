#pragma once

#include "game/interaction/UIStateBase.h"

class Identity;
class Talk;

// The player talks to somebody, and the camera looks at the two.
class UIStateDialog final : public UIStateBase {
 public:
  // There may be nothing to hear of its beginning and its end.
  UIStateDialog(Talk* talk, Identity* talkerIdentify, std::int32_t speakerId);

  void Enter() override;
  void Leave() override;
  InputResult OnZoom(float) override { return InputResult::Override; }
  InputResult OnRotate(float) override { return InputResult::Override; }
  bool HasCameraStateControl() const override { return true; }

 private:
  engine::Ref<Talk> talk;
  engine::Ref<Identity> talkerIdentify;
  std::int32_t speakerId;
  float cameraYaw = 0;    // as it was before
  bool hasTold_ = false;  // the world has heard of its beginning
};
