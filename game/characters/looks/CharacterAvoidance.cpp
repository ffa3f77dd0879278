#include "game/characters/looks/CharacterAvoidance.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/BasicStates.h"

#include <algorithm>

using engine::SceneObject;

static const engine::Declares<CharacterAvoidance> declaredCharacterAvoidance("CharacterAvoidance", [](auto& d) {
  d.Operation("OnTriggerEnter", &CharacterAvoidance::OnTriggerEnter);
  d.Operation("OnTriggerExit", &CharacterAvoidance::OnTriggerExit);
});

// Returns nullptr if the trigger does not belong to a character. The triggers have a layer of their own and notice only
// each other.
static CharacterBase* OwnerOfTrigger(const SceneObject& trigger) {
  return trigger.Parent() ? trigger.Parent()->GetComponent<CharacterBase>() : nullptr;
}

void CharacterAvoidance::OnTriggerEnter(engine::Collider* other) {
  if (!other || !OwnerOfTrigger(*other->object)) return;
  auto free = std::ranges::find_if(collisionTargets, [](auto& target) { return !target; });
  if (free != collisionTargets.end()) *free = other->object;
  StartRoutine(Check(other->object));
}

void CharacterAvoidance::OnTriggerExit(engine::Collider* other) {
  if (other) Forget(other->object);
}

engine::Routine CharacterAvoidance::Check(engine::Ref<SceneObject> other) {
  constexpr float kNearlyThere = 0.5f, kSecondsToPass = 0.5f;
  if (OwnerOfTrigger(*other)->distanceToTarget > kNearlyThere) co_yield engine::WaitForSeconds(kSecondsToPass);
  if (other && Forget(other.Get())) TryToAvoid(*other);
}

bool CharacterAvoidance::Forget(const SceneObject* other) {
  auto slot = std::ranges::find_if(collisionTargets, [other](auto& target) { return target == other; });
  if (slot == collisionTargets.end()) return false;
  *slot = nullptr;
  return true;
}

void CharacterAvoidance::TryToAvoid(const SceneObject& other) {
  constexpr float kStepAside = 0.5f;
  CharacterBase* character = OwnerOfTrigger(*object);
  // Indoors, a step aside might lead out of the door.
  if (!character || !character->isOutdoor) return;
  // A step aside must not replace a walk that is about to begin.
  if (character->IsPathRequested() || character->moveType == CharacterBase::MoveType::Path) return;
  E_CHARACTER_STATE state = character->GetCurrentCharacterState();
  if (state != E_CHARACTER_STATE::IDLE && state != E_CHARACTER_STATE::IDLE_LOOK_AT) return;
  engine::Vector3 place = character->object->Position();
  character->MoveTo(place + (place - other.Position()).Normalized() * kStepAside, 0,
                    std::make_shared<CharacterStateTurn>(character->currentAngle));
}
