#pragma once

#include "engine/routine/Routine.h"
#include "game/interaction/UIStateBase.h"

#include <utility>

class CharacterBase;

// The player shows an emotion. Afterwards the choice of emotions is offered again.
class UIStateEmotion final : public UIStateBase {
 public:
  explicit UIStateEmotion(engine::Routine routine) : UIStateBase(UIState::Emotion), routine(std::move(routine)) {}

  void Enter() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  engine::Routine routine;  // plays it
  engine::Ref<CharacterBase> playerCharacter;
  bool emotionState = false;  // the gesture has begun
  float secondsIdle = 0;      // before it
};
