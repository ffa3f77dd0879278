#include "game/characters/states/VehicleStates.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/data/avatar/AvatarData.h"
#include "game/foundation/LayerDef.h"
#include "game/net/requests/SessionRequests.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Train.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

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
  if (!train) return;
  character->SetPosition(train->GetPassengerLogicPos());
  character->SetHeight(train->GetPassengerHeight());
  character->UpdateTargetPosition(train->GetBoardingPhysicPos());
}

static bool IsSomebodyAt(engine::Vector2 place, const CharacterBase& passenger) {
  constexpr float kNear = 1.4f;
  return std::ranges::any_of(AvatarManager::Instance().Avatars, [&](auto& entry) {
    const CharacterBase* other = entry.second->Character.Get();
    return other && other != &passenger && engine::Distance(other->currentPosition, place) < kNear;
  });
}

// All get off at the same place. A player who finds somebody there goes on to stand beside them.
static engine::Vector2 FindPlaceToLand(const Train& train, const CharacterBase& passenger) {
  engine::Vector2 landing = train.GetBoardingLogicPos();
  if (!passenger.IsPlayer() || !IsSomebodyAt(landing, passenger)) return landing;
  for (float aside : {1.5f, -1.5f, 3.f, -3.f}) {
    engine::Vector2 place = landing + engine::Vector2{aside, 0};
    GridPos cell(place);
    bool isFree = GridSystem::Instance().IsWalkable(true, cell.gridX, cell.gridY) && !IsSomebodyAt(place, passenger);
    if (isFree) return place;
  }
  return landing;
}

void CharacterStateTrainGetOff::Enter() {
  character->SetPosition(train->GetPassengerLogicPos());
  engine::Vector2 landing = FindPlaceToLand(*train, *character);
  character->UpdateTargetPosition(MathFunctions::GetRayCastPhysicPosByLogicPos(landing, LayerDef::maskForGround));
  character->ForceUpdatePhysics();
  StartGait("run01", false);
  character->canSavePosition = false;
}

void CharacterStateTrainGetOff::Update() {
  PlayWalkSound(engine::Clock::DeltaTime());
  character->SetAnimationSpeed(_addSpeedUpRate);
  character->Move(character->IsPlayer() ? _playerMoveToLandSpeed * _addSpeedUpRate : character->MoveSpeed());
  if (!character->IsMoving()) BackToIdle();
}

void CharacterStateTrainGetOff::Leave() {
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
