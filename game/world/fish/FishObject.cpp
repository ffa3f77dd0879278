/*
 * Runs a fish at a cork as a chain of states. Once the model is loaded, the fish appears, swims to
 * a circle around the cork and follows it until a bite or a flight is requested from outside. A
 * bite ends on the hook or, if it fails, in flight, and the flight ends with the manager
 * despawning the fish. The states steer by setting a target and calling Move(), while Update()
 * applies the physics.
 */
#include "game/world/fish/FishObject.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/design/Contents.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/FishManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"

using engine::Vector3;

static const engine::Declares<FishObject, FishBody> declaredFishObject("FishObject");

// Shared by the state that swims to the circle and the one that follows it, so that the first ends
// where the second begins.
static constexpr float kCircleRadius = 1.5f;

void FishObject::SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                                 engine::SceneObject* cork) {
  SetModelInfo(fishID, std::move(model), std::move(animSet), walk, run);
  corkObject = cork;
}

void FishObject::OnModelLoaded() {
  GOHelper::EnableAlpha(modelObject.Get(), 0);
  ChangeState(std::make_shared<FishStateAppear>());
}

// Before the model is loaded nothing runs, not even the state's own Update(). SHAKE and CATCHED
// are skipped in the same way, so they have to be ended from outside.
void FishObject::Update() {
  E_FISH_STATE state = GetCurrentFishState();
  // On the hook or in the hand, the fish moves with the object that it hangs from.
  if (!modelObject || state == E_FISH_STATE::SHAKE || state == E_FISH_STATE::CATCHED) return;
  stateManager.Update();
  if (distanceToStop > kArrived) UpdatePhysics(true);
}

float FishObject::GetCurrentFishStateTime() const {
  auto state = stateManager.GetCurrentState();
  return state ? state->StateTime() : 0;
}

void FishStateAppear::Enter() {
  Vector3 cork = (fish->corkObject ? fish->corkObject.Get() : fish->object)->Position();
  const Ground* ground = GameManager::Scene->GetGround();
  Vector3 flow = ground ? ground->GetWaterDirection(cork) : Vector3();
  // Starts 2 to 5 upstream and up to 0.8 to either side. With a flow of (1, 0, 0), a cork at x =
  // 10 and a draw of 3, the fish starts at x = 7.
  Vector3 start = cork - flow * engine::RandomRange(2.f, 5.f);
  start += engine::Cross(flow, Vector3::Up()) * engine::RandomRange(-0.8f, 0.8f);
  fish->pivotPosition = {start.x, start.z};
  fish->AppearAt({start.x, cork.y - 0.5f, start.z});
  fish->SetColor(GameConfig::Contents::FishColorInWater);
  fish->Swim(3);
  fish->ShowWake(true);
}

void FishStateAppear::Update() {
  // Turns off shortly before the cork, as the fish would otherwise swim right up to it.
  if (fish->distanceToStop < 0.3f) return fish->ChangeState(std::make_shared<FishStateRunToTurnPoint>());
  fish->Move(fish->walkSpeed);
}

engine::Routine FishStateRunToTurnPoint::Run() {
  fish->Swim(3);
  fish->ShowWake(true);
  if (fish->corkObject) {
    Vector3 cork = fish->corkObject->Position(), outwards = (fish->object->Position() - cork).Normalized();
    // A fish straight above or below the cork has no horizontal direction to leave in, so a random
    // one is drawn.
    if (outwards.x == 0 && outwards.z == 0)
      outwards = Vector3{engine::RandomRange(-0.5f, 0.5f), outwards.y, engine::RandomRange(-0.5f, 0.5f)}.Normalized();
    fish->UpdateTargetPosition(cork + outwards * kCircleRadius);
    for (fish->Move(fish->walkSpeed); fish->distanceToStop > FishBody::kArrived; fish->Move(fish->walkSpeed))
      co_yield nullptr;
  }
  fish->ChangeState(std::make_shared<FishStateRunAround>());
}

// The target is worked out anew from the fish's own position in each frame, so it stays just
// ahead: a frame of 0.02 s gives 0.02 * 250 = 5 degrees. Without a cork the routine ends, and the
// fish stays in this state until another one is set.
engine::Routine FishStateRunAround::Run() {
  fish->Swim(3);
  fish->ShowWake(true);
  if (!fish->corkObject) co_return;
  fish->UpdateTargetPosition(fish->AroundCork(kCircleRadius, 0));
  while (fish->distanceToStop > FishBody::kArrived) {
    fish->Move(fish->walkSpeed);
    ResetTime();
    co_yield nullptr;
  }
  while (fish->corkObject) {
    fish->UpdateTargetPosition(fish->AroundCork(kCircleRadius, engine::Clock::DeltaTime() * 250));
    fish->Move(fish->walkSpeed);
    co_yield nullptr;
  }
}

void FishStateBite::Enter() {
  if (fish->corkObject) fish->UpdateTargetPosition(fish->corkObject->Position());
  fish->Swim(2);
  fish->ShowWake(true);
  // Read after the target has been set to the cork, since Update() compares with this distance.
  // From 1.5 away, the fish speeds up from 1 to 3 once less than 0.75 is left.
  distanceToCork = fish->distanceToStop;
}

void FishStateBite::Update() {
  if (fish->distanceToStop > FishBody::kArrived) return fish->Move(fish->distanceToStop < distanceToCork / 2 ? 3 : 1);
  if (failed) return fish->ChangeState(std::make_shared<FishStateDisappear>(false));
  fish->ChangeState(std::make_shared<FishStateShake>());
}

void FishStateShake::Enter() {
  soundTarget = engine::SceneObject::New("Sound", fish->object);
  SoundManager::Instance().PlayGameObject(0, "3D-Fish-Loop", 0.7f, false, soundTarget.Get());
}

void FishStateShake::Leave() {
  // The sound hangs on an object of its own, so destroying that object removes the sound and
  // leaves the fish alone.
  if (soundTarget) soundTarget->Destroy();
}

void FishStateCatched::Enter() { fish->SetColor(GameConfig::Contents::FishColorInAir); }

void FishStateDisappear::Enter() {
  fish->UpdateTargetPosition(dueToLifetime ? 8.f : -10.f);
  fish->Swim(5);
}

void FishStateDisappear::Update() {
  // Despawning destroys this fish's object, so nothing may use the fish after this call.
  if (!fish->Flee(StateTime(), GameConfig::Contents::FishColorInWater.a))
    FishManager::Instance().Despawn(fish->identity()->ID());
}
