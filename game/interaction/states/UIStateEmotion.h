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

  // Plays the emotion towards somebody who stands near, if there is one: a friend, or one of the townsfolk if no other
  // players are connected. Other players see it, too.
  static void Play(const std::shared_ptr<Kivra::Blueprint::Emotion>& emotion);

  void Enter() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  engine::Routine routine;  // plays the emotion
  engine::Ref<CharacterBase> playerCharacter;
  bool emotionState = false;  // whether the gesture has begun
  float secondsIdle_ = 0;     // for how long the character has stood still without a gesture
};
