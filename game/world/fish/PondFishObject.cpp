/*
 * Runs a contest fish through its states, from appearing over circling and biting to the fight on
 * the hook, the catch or the flight. In the fight, two states replace each other after random
 * times, and both pull the fish to the cork in each frame. The looping sound belongs to the fish
 * and not to a state, so it goes on through these changes until OnFreeResource() ends it.
 */
#include "game/world/fish/PondFishObject.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/services/SoundManager.h"
#include "game/world/fish/FishManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Constant.h"

using Kivra::Blueprint::ConstantType;

static const engine::Declares<PondFishObject, FishBody> declaredPondFishObject("PondFishObject");

namespace {

constexpr float kPondFishDepth = 0.4f;

// Each new state object draws its own time, so the phases of one fight differ in length.
float SecondsBetween(ConstantType least, ConstantType most) {
  const BlueprintStorage& design = BlueprintStorage::Instance();
  return engine::RandomRange(design.GetConstantFloat(least), design.GetConstantFloat(most));
}

// Both phases of the fight enter through here. StartSound() does nothing if the sound exists, so
// the changes between them do not stack sounds.
void Thrash(PondFishObject& fish, float animSpeed) {
  fish.animSpeed = animSpeed;
  fish.Swim(10);
  fish.ShowWake(true);
  fish.StartSound();
}

// Sets the height as well as the position, since the fish has to follow the cork up and down too.
// The high speed lets it keep up with the cork. Without a cork the fish is left as it is.
void StickToCork(PondFishObject& fish) {
  if (!fish.corkObject) return;
  fish.UpdateTargetPosition(fish.corkObject->Position());
  fish.UpdateTargetHeight(fish.corkObject->Position().y);
  fish.Move(100);
}

}  // namespace

void PondFishObject::SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                                     engine::SceneObject* cork, const engine::Vector3& appearsAt) {
  SetModelInfo(fishID, std::move(model), std::move(animSet), walk, run);
  corkObject = cork;
  spawnPoint = appearsAt;
}

void PondFishObject::OnModelLoaded() {
  // The model stays without alpha until PondFishStateDisappear turns it on for the fade.
  GOHelper::DisableAlpha(modelObject.Get());
  ChangeState(std::make_shared<PondFishStateAppear>(spawnPoint));
}

// On the hook, physics runs in every frame, even when the fish has arrived, because the cork goes
// on moving it. In the other states it stops at kArrived. The state is read before the update, so
// a change made there counts from the next frame.
void PondFishObject::Update() {
  if (!modelObject) return;
  E_POND_FISH_STATE state = GetCurrentPondFishState();
  stateManager.Update();
  bool isHooked = state == E_POND_FISH_STATE::RESIST || state == E_POND_FISH_STATE::NOT_RESIST;
  if (isHooked || distanceToStop > kArrived) UpdatePhysics(true);
}

// Despawn() calls this before it destroys the holder. The sound needs its own cleanup here because
// no state removes it.
void PondFishObject::OnFreeResource() {
  FishBody::OnFreeResource();
  if (soundTarget) soundTarget->Destroy();
}

// Does nothing until the model is loaded. Values outside 0 to 1 are clamped, so 1.2 becomes 1.
void PondFishObject::SetAlpha(float alpha) {
  if (modelObject) GOHelper::SetAlpha(modelObject.Get(), engine::Clamp01(alpha));
}

void PondFishObject::EnableAlpha() {
  if (modelObject) GOHelper::EnableAlpha(modelObject.Get(), 0);
}

void PondFishObject::StartSound() {
  if (soundTarget) return;
  soundTarget = engine::SceneObject::New("Sound", object);
  SoundManager::Instance().PlayGameObject(0, "3D-Fish-Loop", 0.7f, true, soundTarget.Get());
}

void PondFishStateAppear::Enter() {
  // The spawn point marks a height above the fish: with y = 2, it appears at 1.6.
  fish->AppearAt(spawnPoint - engine::Vector3::Up() * kPondFishDepth);
  fish->SetColor(GameConfig::Contents::FishColorInWater);
  fish->Swim(3);
  fish->ShowWake(true);
}

void PondFishStateAppear::Update() {
  if (fish->distanceToStop < 0.3f) return fish->ChangeState(std::make_shared<PondFishStateRunAround>());
  fish->Move(fish->walkSpeed);
}

void PondFishStateRunAround::Enter() {
  fish->Swim(3);
  fish->ShowWake(true);
  // Drawn once per state, so the fish keeps to one circle with a radius between 1 and 1.2.
  distance = 1 + engine::RandomRange(0.f, 0.2f);
}

// The cork is checked first because the circle has no centre without it, and the fish then leaves.
// The target leads the fish by 250 degrees per second, which is 5 degrees in a frame of 0.02 s.
void PondFishStateRunAround::Update() {
  if (!fish->corkObject) return fish->ChangeState(std::make_shared<PondFishStateDisappear>());
  fish->UpdateTargetPosition(fish->AroundCork(distance, engine::Clock::DeltaTime() * 250));
  fish->Move(1.5f * fish->walkSpeed);
}

void PondFishStateBite::Enter() {
  if (fish->corkObject) {
    fish->UpdateTargetPosition(fish->corkObject->Position());
    fish->SetHeight(fish->corkObject->Position().y - kPondFishDepth);
  }
  fish->animSpeed = 2;
  fish->Swim(5);
  fish->ShowWake(true);
}

// Aims again in each frame, as the cork may move during the approach. If the cork is gone, the
// fish still swims to the last target and ends the bite there.
void PondFishStateBite::Update() {
  if (fish->corkObject) fish->UpdateTargetPosition(fish->corkObject->Position());
  if (fish->distanceToStop > FishBody::kArrived) return fish->Move(3);
  if (failed) return fish->ChangeState(std::make_shared<PondFishStateDisappear>());
  fish->ChangeState(std::make_shared<PondFishStateShake>());
}

void PondFishStateBite::Leave() {
  // Undoes the doubled speed from Enter(), which would otherwise carry over into the next state.
  fish->animSpeed = 1;
  fish->ShowWake(false);
}

PondFishStateResist::PondFishStateResist()
    : PondFishState(E_POND_FISH_STATE::RESIST),
      resistTime(
          SecondsBetween(ConstantType::PondFishingFishResistTimeMin, ConstantType::PondFishingFishResistTimeMax)) {}

void PondFishStateResist::Enter() {
  Thrash(*fish, 3);
  fx = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, 0, "FX_fish_WaterBounceA01", nullptr);
}

// The effect is held by this state and placed 0.5 above the cork in each frame. When the drawn
// time is over, the calmer phase takes over, which later leads back to a new PondFishStateResist.
void PondFishStateResist::Update() {
  if (fx && fish->corkObject) fx->SetPosition(fish->corkObject->Position() + engine::Vector3::Up() * 0.5f);
  StickToCork(*fish);
  if (StateTime() > resistTime) fish->ChangeState(std::make_shared<PondFishStateNotResist>());
}

// The wake and the sound are left on, as the fight goes on in the next phase.
void PondFishStateResist::Leave() {
  fish->animSpeed = 1;
  if (fx) fx->Destroy();
}

PondFishStateNotResist::PondFishStateNotResist()
    : PondFishState(E_POND_FISH_STATE::NOT_RESIST),
      nonResistTime(SecondsBetween(ConstantType::PondFishingFishNonResistTimeMin,
                                   ConstantType::PondFishingFishNonResistTimeMax)) {}

void PondFishStateNotResist::Enter() { Thrash(*fish, 2); }

void PondFishStateNotResist::Update() {
  StickToCork(*fish);
  if (StateTime() > nonResistTime) fish->ChangeState(std::make_shared<PondFishStateResist>());
}

void PondFishStateCatched::Enter() {
  fish->SetColor(GameConfig::Contents::FishColorInAir);
  fish->SetAlpha(1);
  fish->ShowWake(false);
  if (fish->fx_stream) fish->fx_stream->SetActive(false);
  // Stops the fish's own movement, so that it stays at the cork.
  fish->distanceToStop = 0;
  // Under the cork, a zero local position puts the fish exactly on it. A fish with another parent
  // keeps its place.
  if (fish->corkObject == fish->object->Parent()) fish->object->SetLocalPosition({});
}

// The target lies 10 behind the fish, so it turns around: facing +z at z = 3, it heads for z = -7.
// Alpha has to be enabled here, or the fade in Flee() would not show.
void PondFishStateDisappear::Enter() {
  fish->UpdateTargetPosition(fish->object->Position() - fish->object->Forward() * 10);
  fish->Swim(5);
  fish->EnableAlpha();
}

void PondFishStateDisappear::Update() {
  // A fade of 1 takes the opacity down to 1 - 1 = 0. The fish's object is destroyed by the call to
  // Despawn(), so it has to stay the last step.
  if (!fish->Flee(StateTime(), 1)) FishManager::Instance().Despawn(fish->identity()->ID());
}
