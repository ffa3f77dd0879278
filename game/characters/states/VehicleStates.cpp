/*
 * Takes a character through a train ride and sets up the two boat states. TrainRun hangs the
 * character on the train's socket and, once the train stops, passes the same train to TrainGetOff,
 * which runs the character to the boarding point and then goes idle. The landing position always
 * comes from the train, and onRiding is cleared on leaving either of these two states.
 */
#include "game/characters/states/VehicleStates.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/CharacterBase.h"
#include "game/net/requests/SessionRequests.h"
#include "game/world/ground/Train.h"

void CharacterStateTrainGetOn::Leave() { character->StandInPlace(); }

void CharacterStateTrainRun::Enter() {
  parent = character->object->Parent();
  character->object->SetParent(train->GetTrainSocket(), false);
  character->object->SetLocalPosition({});
  character->object->SetLocalRotation({});
  character->onRiding = true;
  character->ChangeCharacterAnimation("idle01");
}

void CharacterStateTrainRun::Update() {
  if (!train) return BackToIdle();
  if (train->trainState == Train::E_TRAIN_STATE::STOP) {
    character->ChangeState(std::make_shared<CharacterStateTrainGetOff>(train));
  }
}

void CharacterStateTrainRun::Leave() {
  character->onRiding = false;
  if (IsOwnerGoing()) return;
  character->object->SetParent(parent.Get());
  // The old parent is already restored here, even if the train is gone. Only the new position
  // needs the train.
  if (!train) return;
  character->SetPosition(train->GetPassengerLogicPos());
  character->SetHeight(train->GetPassengerHeight());
  character->UpdateTargetPosition(train->GetBoardingPhysicPos());
}

void CharacterStateTrainGetOff::Enter() {
  character->SetPosition(train->GetPassengerLogicPos());
  character->UpdateTargetPosition(train->GetBoardingPhysicPos());
  character->ForceUpdatePhysics();
  StartGait("run01", false);
  character->canSavePosition = false;
}

void CharacterStateTrainGetOff::Update() {
  PlayWalkSound(engine::Clock::DeltaTime());
  character->SetAnimationSpeed(_addSpeedUpRate);
  // The player moves at 7.5 * 1.5 = 11.25, while others keep their own speed.
  character->Move(character->IsPlayer() ? _playerMoveToLandSpeed * _addSpeedUpRate : character->MoveSpeed());
  if (!character->IsMoving()) BackToIdle();
}

void CharacterStateTrainGetOff::Leave() {
  // Sent on leaving, so a run that is cut short reports it too.
  if (character->IsPlayer() && !IsOwnerGoing()) NetworkHelper::SendTownLoadFinished();
  character->onRiding = false;
  character->canSavePosition = true;
  character->SetAnimationSpeed(1);
}

void SailorStateIdle::Enter() {
  character->onRiding = true;
  character->ChangeCharacterAnimation("idle01");
}

void SailorStateRowing::Enter() {
  character->onRiding = true;
  character->ChangeCharacterAnimation("row01");
}
