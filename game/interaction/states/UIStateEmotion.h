#pragma once

#include "engine/routine/Routine.h"
#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

#include <memory>
#include <utility>

class CharacterBase;

// The player shows an emotion. Afterwards the choice of emotions is offered again.
class UIStateEmotion final : public UIStateBase {
 public:
  explicit UIStateEmotion(engine::Routine routine) : UIStateBase(UIState::Emotion), routine(std::move(routine)) {}

  // Begins it: towards the friend, or in a town of one's own the neighbour, who stands near. The others see it, too.
  static void Play(const std::shared_ptr<Kivra::Blueprint::Emotion>& emotion);

  void Enter() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  engine::Routine routine;  // plays it
  engine::Ref<CharacterBase> playerCharacter;
  bool emotionState = false;  // the gesture has begun
  float secondsIdle_ = 0;     // before it
};
