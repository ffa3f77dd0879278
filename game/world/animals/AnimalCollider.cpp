/*
 * Starts the slingshot action when the player comes near a wild animal. The animal is looked up by
 * its Identity and made to stand still, and then the shot is queued as a job.
 */
#include "game/world/animals/AnimalCollider.h"

#include "engine/scene/Declare.h"
#include "game/core/jobs/JobHelper.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/helpers/Identity.h"

static const engine::Declares<AnimalCollider, ProximityCollider> declaredAnimalCollider("AnimalCollider");

void AnimalCollider::OnPlayerEnter() {
  auto* identity = GetComponentInParent<Identity>();
  auto animal = identity ? AnimalManager::Instance().Ctrls.Find(identity->ID()) : nullptr;
  if (!animal || animal->IsLocked() || animal->IsLeaving() || kicking || !HasRoomInBarn(1)) return;
  // A second shot would cut the first one short.
  if (AnimalController::IsPlayerKicking()) return;
  // Set after the checks have passed, so a refused attempt does not use up the one shot.
  kicking = true;
  animal->UpdateIdleStateForce();
  // The weak pointer lets the animal be despawned before the job runs.
  JobHelper::Push([target = std::weak_ptr(animal)] { AnimalController::LetPlayerKick(target, false); });
}
