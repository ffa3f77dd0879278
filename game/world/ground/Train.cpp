/*
 * Runs one visit of the train as a chain of states: arrival, stop, departure, and then the train
 * destroys itself. ChangeState() starts the clips and resets the timer, while Update() decides
 * when the next state is due, by the length of the clip or by what the passenger is doing. The
 * passenger must be set and riding before the arrival ends, because LetOff() looks at it only
 * once. The scene holds a pointer to the current train, which Awake() sets and OnDestroy() clears.
 */
#include "game/world/ground/Train.h"

#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/VehicleStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<Train> declaredTrain("Train", [](auto& type) {
  type.Field("socketObject", &Train::socketObject);
  type.Field("ModelAnim", &Train::ModelAnim);
  type.Field("smokeEmitter", &Train::smokeEmitter);
  type.Field("_shipArrivalSpeed", &Train::_shipArrivalSpeed);
});

Train* Train::SpawnArrival(bool isOtherTown, CharacterBase* passenger) {
  Ground* ground = GameManager::Scene->GetGround();
  if (!ground || !ground->trainSocket) return nullptr;
  engine::SceneObject* made =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::World, isOtherTown ? "Train_OtherTown" : "Train_MyTown", nullptr);
  auto* train = made ? made->GetComponent<Train>() : nullptr;
  if (!train) return nullptr;

  made->SetPosition(ground->trainSocket->Position());
  made->SetRotation(ground->trainSocket->Rotation());
  train->SetCharacter(passenger);
  // OnEnable() started the arrival before the train was placed and had a passenger. Entering the
  // state again sets the timer back to 0.
  train->ChangeState(E_TRAIN_STATE::ARRIVAL);
  // Not in ChangeState(), which OnEnable() has called already: the horn would sound twice.
  SoundManager::Instance().PlayGameObject(-1, "3D-Ship-Arrive", 0.7f, false, made);
  return train;
}

// The first phase delivered to the subscription is skipped, so only a later change to Unactivated
// removes the train.
void Train::Awake() {
  trainState = E_TRAIN_STATE::NONE;
  GameManager::Scene->Train = this;
  cachedVfxLight_ = GetComponent<VFXLight>();
  cachedVfxGlow_ = GetComponent<VFXGlow>();
  if (cachedVfxLight_) cachedVfxLight_->SetEnabled(true);
  if (cachedVfxGlow_) cachedVfxGlow_->SetEnabled(true);
  // Removes the train when its town is left. Otherwise it would arrive in the next town and let off a character that
  // came there in another way.
  GameManager::TownScenePhase.Skip(1)
      .Where([](TownScenePhase phase) { return phase == TownScenePhase::Unactivated; })
      .Subscribe([this] { GoWithTown(); })
      .EndWith(this);
}

// The animation must be found before ChangeState(), because Travel() takes the clip and its length
// from it.
void Train::OnEnable() {
  inbound_ = false;
  trainAnim_ = GetComponentInChildren<engine::Animation>();
  ChangeState(E_TRAIN_STATE::ARRIVAL);
}

void Train::OnDestroy() {
  // The next train may have been created already.
  if (GameManager::Scene->Train == this) GameManager::Scene->Train = nullptr;
}

// Being a child of the train is the test for being aboard. A passenger who has already left the
// train keeps its state.
void Train::GoWithTown() {
  // A passenger who is still aboard must not be destroyed with the train.
  if (character && character->object->IsChildOf(object)) character->ChangeState(std::make_shared<CharacterStateIdle>());
  object->Destroy();
}

void Train::SetCharacter(CharacterBase* passenger) { character = passenger; }

void Train::ChangeState(E_TRAIN_STATE state) {
  trainState = state;
  stateTimer_ = 0;
  // The object's name selects the clips: "Train_OtherTown" contains "Other" and "Train_MyTown"
  // does not. Renaming the prefabs would change the way the train moves.
  bool isOther = object->Name().find("Other") != std::string::npos;
  switch (state) {
    case E_TRAIN_STATE::ARRIVAL:
      return Travel(isOther ? "arrive_OtherTown" : "arrive", _shipArrivalSpeed);
    case E_TRAIN_STATE::DEPARTURE:
      Travel(isOther ? "start_OtherTown" : "start", 1);
      SoundManager::Instance().PlayGameObject(-1, "3D-Ship-Depart", 0.8f, false, object);
      return;
    case E_TRAIN_STATE::STOP:
      if (trainAnim_) trainAnim_->Play("idle");
      if (ModelAnim) ModelAnim->Play("daiji");
      return;
    case E_TRAIN_STATE::NONE:
      return;
  }
}

// Starts the clip that moves the train and works out how many seconds the state lasts. A clip of 5
// seconds at speed 2.5 gives 2 seconds. If the clip is missing or the speed is not positive, the
// length stays 0, so that Update() goes on at once instead of waiting forever.
void Train::Travel(const char* clip, float speed) {
  stateLength_ = 0;
  if (engine::AnimationState* way = trainAnim_ ? trainAnim_->State(clip) : nullptr) {
    trainAnim_->Play(clip);
    way->speed = speed;
    if (speed > 0) stateLength_ = way->Length() / speed;
  }
  if (ModelAnim) ModelAnim->Play("yundong");
}

void Train::Update() {
  // The timer stands still while the player is indoors or outside the town scene, so no state ends
  // during that time.
  if (!GameManager::IsTownScene() || !DataManager::Instance().IsOutdoor()) return;
  stateTimer_ += engine::Clock::DeltaTime();
  switch (trainState) {
    case E_TRAIN_STATE::ARRIVAL:
      if (stateTimer_ >= stateLength_) LetOff();
      return;
    case E_TRAIN_STATE::STOP:
      if (MayDepart()) ChangeState(E_TRAIN_STATE::DEPARTURE);
      return;
    case E_TRAIN_STATE::DEPARTURE:
      // A screen transition ends the departure early, before the clip has run out.
      if (stateTimer_ > stateLength_ || UIManager::Instance().GetCurrentState() == UIState::Transition)
        object->Destroy();
      return;
    case E_TRAIN_STATE::NONE:
      return;
  }
}

// Goes to STOP first, so that the next Update() does not let the passenger off again. If nobody is
// riding, inbound_ stays false and MayDepart() lets the train go without a wait.
void Train::LetOff() {
  ChangeState(E_TRAIN_STATE::STOP);
  if (!character || character->GetCurrentCharacterState() != E_CHARACTER_STATE::TRAIN_RUN) return;
  character->ChangeState(std::make_shared<CharacterStateTrainGetOff>(this));
  inbound_ = true;
}

// Asked in each Update() during the stop. A passenger who was let off holds the train until its
// state is IDLE, unless BypassStation() was called.
bool Train::MayDepart() const {
  // The train does not wait for a passenger who is gone or was not aboard.
  return bypassStation_ || !inbound_ || !character || character->GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE;
}

engine::Vector3 Train::GetPassengerPhysicPos() const {
  return socketObject ? socketObject->Position() : engine::Vector3();
}

engine::Vector2 Train::GetPassengerLogicPos() const {
  return MathFunctions::GetLogicPosByPhysicPos(GetPassengerPhysicPos());
}

// Without a socket the height is 0, just as GetPassengerPhysicPos() then gives the zero vector.
float Train::GetPassengerHeight() const {
  if (!socketObject) return 0;
  return MathFunctions::GetCharacterHeightByPhysicPos(socketObject->Position(), 1, LayerDef::maskForTouchMove);
}

// Lies 7 further along the second logic axis than the socket: a passenger at (10, 20) walks to
// (10, 27).
engine::Vector2 Train::GetBoardingLogicPos() const { return GetPassengerLogicPos() + engine::Vector2{0, 7}; }

// The height comes from a ray cast against the ground layers, not from the socket, because the
// passenger walks on the ground here.
engine::Vector3 Train::GetBoardingPhysicPos() const {
  return MathFunctions::GetRayCastPhysicPosByLogicPos(GetBoardingLogicPos(), LayerDef::maskForGround);
}

void Train::ApplyLuminance(float pointLightValue, float glowValue) {
  if (cachedVfxLight_) cachedVfxLight_->UpdateRatio(pointLightValue);
  if (cachedVfxGlow_) cachedVfxGlow_->UpdateRatio(glowValue);
}
