#pragma once

#include "game/interaction/UIStateBase.h"

class Identity;
class Talk;

// The player talks to somebody, and the camera looks at both.
class UIStateDialog final : public UIStateBase {
 public:
  // If `talk` is nullptr, no events tell of the beginning and the end of the dialogue.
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
  float cameraYaw = 0;    // before this state
  bool hasTold_ = false;  // whether NPC_DIALOG_OPEN has been sent
};
