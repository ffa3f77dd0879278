/*
 * Moves a wild fish with its flock and lets it swim off at the end. Once the model is loaded the
 * fish enters the appear state, and Update then runs the state and sets the fish on the path. The
 * fish share the flock's path iterator, which the leader alone advances. In the disappear state
 * the fish swims to a target instead, and the leader finally has the manager remove the flock.
 */
#include "game/world/fish/WildFishObject.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/design/Contents.h"
#include "game/foundation/curves/SplineIterator.h"
#include "game/world/fish/WildFishManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<WildFishObject, FishBody> declaredWildFishObject("WildFishObject");

void WildFishObject::SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                                     const PlaceInFlock& place) {
  SetModelInfo(fishID, std::move(model), std::move(animSet), walk, run);
  PlaceInFlock::operator=(place);
}

void WildFishObject::OnModelLoaded() {
  GOHelper::DisableAlpha(modelObject.Get());
  ShowWake(true);
  if (fx_stream) fx_stream->SetActive(true);
  ChangeState(std::make_shared<WildFishStateAppear>());
}

void WildFishObject::Update() {
  if (modelObject) stateManager.Update();
  // The state's Update can have the whole flock removed, so the model is tested again before the
  // fish is moved.
  if (!modelObject) return;
  if (stateManager.CurrentID<E_WILD_FISH_STATE>() != E_WILD_FISH_STATE::DISAPPEAR) {
    if (pathIterator) FollowPath();
  } else if (distanceToStop > kArrived) {
    UpdatePhysics(true);
  }
}

void WildFishObject::FollowPath() {
  // Followers read the same iterator, so they leave too once the leader has brought it to the end.
  if (pathIterator->IsOnceOut()) return ChangeState(std::make_shared<WildFishStateDisappear>(true));
  if (leader) pathIterator->Iterate(engine::Clock::DeltaTime() * walkSpeed);
  SetPosition(MathFunctions::GetLogicPosByPhysicPos(pathIterator->GetPosition() + positionOffset));
  SetHeight(-1);
  SetAngle(MathFunctions::GetAngle(pathIterator->GetTangent()));
  ForceUpdatePhysics();
}

void WildFishStateAppear::Enter() {
  fish->SetColor(GameConfig::Contents::FishColorInWater);
  fish->ChangeAnimation("walk01", true);
  // Starts the clip at a random time, so that the fish of a flock do not move in step.
  if (auto* stroke = fish->modelAnim ? fish->modelAnim->State("walk01") : nullptr)
    stroke->SetNormalizedTime(engine::RandomRange(0.f, 0.7f));
}

void WildFishStateDisappear::Enter() {
  fish->UpdateTargetPosition(dueToLifetime ? 8.f : -10.f);
  fish->Swim(5);
}

void WildFishStateDisappear::Update() {
  if (fish->Flee(StateTime(), GameConfig::Contents::FishColorInWater.a)) return;
  fish->object->SetActive(false);
  // Comes last, because it destroys the fish of the flock, this one included.
  if (fish->leader) WildFishManager::Instance().Despawn({IdentifierType::WildFishFlock, fish->flockID, 0});
}
