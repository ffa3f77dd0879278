/*
 * Keeps at most one bird at a nest and drives it through routines that are set as the creature's
 * states. SpawnBird starts the idle routine, Update may swap it for the alarm, and DisappearBird
 * starts the flight, which destroys the bird at its end. The nest holds the bird only weakly, so
 * each use has to check that it still exists.
 */
#include "game/world/props/CueBirdNest.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/GOHelper.h"

static const engine::Declares<CueBirdNest> declaredCueBirdNest("CueBirdNest");

static constexpr double kBirdLooksEvery = 5;
static constexpr float kBirdAlarmDistance = 5, kBirdFadeSeconds = 1;

CreatureObject* CueBirdNest::Bird() const {
  auto controller = currentBird_.lock();
  return controller ? controller->Object.Get() : nullptr;
}

void CueBirdNest::SpawnBird(engine::SceneObject* nestPoint) {
  if (HasBird() || !nestPoint) return;
  ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Gonzales01_Appear", nestPoint);
  auto bird = CreatureManager::Instance().New();
  bird->SpawnNonPhysics(-1, "Gonzales", "", true, nestPoint, true);
  // Without a model the controller is given back and currentBird_ stays empty, so a later call can
  // try again.
  if (!bird->Object) return CreatureManager::Instance().Destroy(bird->ID());
  bird->SetAnimIdle("idle01", true);
  bird->ChangeState(BirdIdle(bird->Object), TagIdle);
  GOHelper::DisableAlpha(bird->Object->object);  // the reused bird may still be transparent from its last flight
  currentBird_ = bird;
}

void CueBirdNest::DisappearBird() {
  // currentBird_ is emptied first, so the flying bird no longer belongs to the nest: a new one can
  // be spawned, and OnDestroy does not cut the flight short.
  if (auto bird = std::exchange(currentBird_, {}).lock()) bird->ChangeState(BirdFlyOut(bird), TagFlyout);
}

void CueBirdNest::Update() {
  CreatureObject* bird = Bird();
  double now = engine::Clock::RealTime();
  if (!bird || now - lastWatchedAt_ <= kBirdLooksEvery) return;
  lastWatchedAt_ = now;

  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // Only a bird tagged TagIdle can be startled, which leaves out one that is in its alarm or has
  // had it.
  if (!player || bird->GetCurrentStateTag() != TagIdle) return;
  bool isNear = Distance(bird->currentPosition, player->currentPosition) < kBirdAlarmDistance;
  // The offset is not normalized, so the value grows with the distance; a player beside or behind
  // the bird gives zero or less.
  bool isInFront = Dot(bird->object->Forward(), player->object->Position() - bird->object->Position()) > 0.3f;
  if (isNear && isInFront) bird->ChangeState(BirdAlarm(bird), TagAlarm);
}

void CueBirdNest::OnDestroy() {
  if (auto bird = currentBird_.lock()) CreatureManager::Instance().Destroy(bird->ID());
}

// Never ends by itself; it runs until another ChangeState replaces it.
engine::Routine CueBirdNest::BirdIdle(engine::Ref<CreatureObject> bird) {
  for (;;) {
    co_yield StateWaitForSeconds(engine::RandomRange(5.f, 15.f));
    float length = bird->PlayAnimation(engine::RandomRange(0, 2) == 1 ? "idle03_random" : "idle02_random", 0);
    co_yield StateWaitForSeconds(length);
  }
}

engine::Routine CueBirdNest::BirdAlarm(engine::Ref<CreatureObject> bird) {
  co_yield StateWaitForSeconds(bird->PlayAnimation("alarm01", 0));
  bird->ChangeState(BirdIdle(bird), 0);  // without TagIdle, so that the bird is not startled again
}

engine::Routine CueBirdNest::BirdFlyOut(std::weak_ptr<CreatureController> controller) {
  engine::Ref<CreatureObject> bird = controller.lock()->Object;
  // Waits until one second before the clip's end, so that the fade covers its last second: a clip
  // of 3 s fades from 2 s on.
  co_yield StateWaitForSeconds(bird->PlayAnimation("flyout", 0) - kBirdFadeSeconds);
  GOHelper::EnableAlpha(bird->object, 0);
  for (float time = 0; time < kBirdFadeSeconds; time += engine::Clock::DeltaTime()) {
    GOHelper::SetAlpha(bird->object, 1 - time / kBirdFadeSeconds);
    co_yield nullptr;
  }
  // The last step of the loop may leave a little alpha, such as 0.02, so it is set to exactly 0
  // here.
  GOHelper::SetAlpha(bird->object, 0);
  if (auto flown = controller.lock()) CreatureManager::Instance().Destroy(flown->ID());
}
