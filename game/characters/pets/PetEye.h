#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

// Makes a pet blink. The texture of the eyes has three pictures: open, half closed and closed.
class PetEye final : public engine::Component {
 public:
  enum class EyeState { None, Blink, Closed };

  void UpdateEyeState(EyeState newState);
  // Called by events in the pet's clips.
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
