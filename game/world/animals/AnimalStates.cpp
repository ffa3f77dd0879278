/*
 * Drives a wild animal frame by frame. Idle, walk and run change into one another according to the
 * way that is left, and guard falls back to idle after a few seconds. Disappear changes to no
 * other state: it ends with the despawn of the animal.
 */
#include "game/world/animals/AnimalStates.h"

#include "engine/math/Random.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/helpers/Identity.h"

static constexpr float kWildRunsFrom = 4, kFleeDistance = 5;

void AnimalStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool) {
  // The Enter() and Update() functions below use `animal` without a check, so a state needs its
  // owner before it is entered.
  if (auto* own = dynamic_cast<AnimalState*>(state.get())) own->Setup(animal);
}

void AnimalStateIdle::Enter() { animal->ChangeAnimation("idle01", false); }

void AnimalStateIdle::Update() {
  if (animal->HasWayToGo()) animal->ChangeState(std::make_shared<AnimalStateWalk>(), false);
}

void AnimalStateGuard::Enter() {
  animal->ChangeAnimation("idle02", false);
  length = static_cast<float>(engine::RandomRange(3, 6));
}

void AnimalStateGuard::Update() {
  if (StateTime() > length) animal->ChangeState(std::make_shared<AnimalStateIdle>(), false);
}

void AnimalStateWalk::Enter() { animal->ChangeAnimation("walk01", false); }

void AnimalStateWalk::Update() {
  if (!animal->HasWayToGo()) return animal->ChangeState(std::make_shared<AnimalStateIdle>(), false);
  // At exactly 4 neither this test nor the one in AnimalStateRun holds, so the animal keeps its
  // present gait.
  if (animal->DistanceToStop() > kWildRunsFrom) return animal->ChangeState(std::make_shared<AnimalStateRun>(), false);
  animal->Move(animal->WalkSpeed());
}

void AnimalStateRun::Enter() { animal->ChangeAnimation("runaway02", false); }

void AnimalStateRun::Update() {
  if (!animal->HasWayToGo()) return animal->ChangeState(std::make_shared<AnimalStateIdle>(), false);
  if (animal->DistanceToStop() < kWildRunsFrom) return animal->ChangeState(std::make_shared<AnimalStateWalk>(), false);
  animal->Move(animal->RunSpeed());
}

void AnimalStateDisappear::Enter() {
  animal->EnableAlpha();
  animal->ChangeAnimation("runaway02", false);
  const PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // Without a player the direction is zero, and the target is the animal's own position.
  engine::Vector2 away = player ? (animal->currentPosition - player->currentPosition).Normalized() : engine::Vector2();
  animal->UpdateTargetPosition(animal->currentPosition + away * kFleeDistance);
}

void AnimalStateDisappear::Update() {
  if (StateTime() > 1) return AnimalManager::Instance().Despawn(animal->identity()->ID());
  float left = 1 - engine::Clamp01(StateTime());
  // The square makes the animal fade quickly at first: after 0.5 seconds the alpha is already
  // 0.25.
  animal->SetAlpha(left * left);
  animal->Move(2 * animal->RunSpeed());
}
