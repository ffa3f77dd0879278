#pragma once

#include "game/characters/CharacterState.h"

namespace engine {
class SceneObject;
}
class Train;

// States on the train that brings players to a town, and in a boat.

class CharacterStateTrainGetOn final : public CharacterState {
 public:
  CharacterStateTrainGetOn() : CharacterState(E_CHARACTER_STATE::TRAIN_GET_ON) {}
  void Enter() override { BackToIdle(); }
  void Leave() override;
};

// The character rides on the train until it stops.
class CharacterStateTrainRun final : public CharacterState {
 public:
  explicit CharacterStateTrainRun(engine::Ref<Train> train)
      : CharacterState(E_CHARACTER_STATE::TRAIN_RUN), train(train) {}
  void Enter() override;
  void Leave() override;
  void Update() override;

 private:
  engine::Ref<Train> train;
  engine::Ref<engine::SceneObject> parent;  // the character's parent before the ride
};

// The character runs onto the platform. Only after that are the server and the other players told that the player has
// arrived.
class CharacterStateTrainGetOff final : public CharacterStateMoveBase {
 public:
  explicit CharacterStateTrainGetOff(engine::Ref<Train> train)
      : CharacterStateMoveBase(E_CHARACTER_STATE::TRAIN_GET_OFF), train(train) {}
  void Enter() override;
  void Leave() override;
  void Update() override;

 private:
  static constexpr float _playerMoveToLandSpeed = 7.5f, _addSpeedUpRate = 1.5f;

  engine::Ref<Train> train;
};

class CharacterStateTrainDestroyed final : public CharacterState {
 public:
  CharacterStateTrainDestroyed() : CharacterState(E_CHARACTER_STATE::TRAIN_DESTROYED) {}
};

class SailorStateIdle final : public CharacterState {
 public:
  SailorStateIdle() : CharacterState(E_CHARACTER_STATE::SAILOR_IDLE) {}
  void Enter() override;
};

class SailorStateRowing final : public CharacterState {
 public:
  SailorStateRowing() : CharacterState(E_CHARACTER_STATE::SAILOR_ROWING) {}
  void Enter() override;
};
