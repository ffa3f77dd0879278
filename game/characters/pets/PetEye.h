#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

// Blinks. The eyes' texture is a strip of pictures: open, half closed, closed.
class PetEye final : public engine::Component {
 public:
  enum class EyeState { None, Blink, Closed };

  void UpdateEyeState(EyeState newState);
  // For the events of its clips.
  void SetBlink();
  void SetClosed();

  void OnEnable() override { UpdateEyeState(state); }

  engine::Ref<engine::Renderer> eyes;
  int eyeIndex = 0;
  EyeState state = EyeState::Blink;

 private:
  void ShowEyes();
  engine::Routine Blink();
};
