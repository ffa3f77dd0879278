/*
 * Runs the two fishing rods, which share a base that moves the cork between rod and water and
 * draws the line to it. Fishingrod reads the character's state each frame, places the cork to suit
 * it, and changes that state in turn when the fish bites or gets away. PondFishingrod keeps its
 * course in the routine FloatCork, which DropCork creates and Update steps until the cork is back
 * on the rod. isAttached tells where the cork is: ThrowCork clears it and ReturnCork sets it. A
 * rod needs its actor before a cast, and OnFreeResource ends its use.
 */
#include "game/characters/props/Fishingrod.h"

#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/displays/Tools.h"
#include "game/characters/states/FishingStates.h"
#include "game/characters/states/PondFishingStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/FishControllers.h"
#include "game/world/fish/FishManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Fish.h"

#include <algorithm>

using engine::Vector3;

static const engine::Declares<Fishingrod> declaredFishingrod("Fishingrod");
static const engine::Declares<PondFishingrod> declaredPondFishingrod("PondFishingrod");

namespace {

constexpr const char* kRodClips[] = {"fishidle01",   "fishwalk01",    "fishrun01",           "fishcasting01",
                                     "fishhold01",   "fishshake01",   "fishfight01",         "fishlooping01",
                                     "fishstrike01", "fishrelease01", "fishreleasestrike01", "fishnice01"};

// Sways around the offset. Frequency 15, amplitude 0.05 and offset -0.1 keep the height between
// -0.15 and -0.05, with one sway in about 0.42 seconds.
Vector3 Bobbing(double time, float frequency, float amplitude, float offset) {
  return Vector3::Up() * (amplitude * static_cast<float>(std::sin(frequency * time)) + offset);
}

Vector3 Heading(float degrees) { return engine::Quaternion::FromAxis(Vector3::Up(), degrees) * Vector3::Forward(); }

}  // namespace

// Functions that both rods share.

void RodWithCork::Awake() {
  corkObject = GOHelper::FindChild(object, "cork_helper");
  // A model without a cork leaves the members empty, and ThrowCork then refuses each cast.
  if (!corkObject) return;
  fishingrodRoot = corkObject->Parent();
  // Noted while the cork still hangs on the rod, because ReturnCork puts it back in just this
  // pose.
  corkHome_ = corkObject->LocalPosition();
  corkHomeRotation_ = corkObject->LocalRotation();
  corkScale_ = corkObject->LocalScale();
  rodTip = GOHelper::FindChild(object, "fishrodhelp");
  if (auto* line = GOHelper::FindChild(object, "line")) lineRenderer = line->GetComponent<engine::LineRenderer>();
  if (lineRenderer) lineRenderer->SetEnabled(false);
}

// Empties the holder's members before freeing the rods, so the holder no longer leads to a rod
// that is being cleared.
void RodWithCork::FreeRodsOf(CharacterBase& holder) {
  if (auto rod = std::exchange(holder.fishingrod, nullptr)) rod->OnFreeResource();
  if (auto rod = std::exchange(holder.pondFishingrod, nullptr)) rod->OnFreeResource();
}

void RodWithCork::OnFreeResource() {
  // The order matters. The fish has to leave before the cork goes back, or it would come along to
  // the rod, and ReturnCork still needs corkObject and so comes before it is cleared.
  LetFishGo();
  ReturnCork();
  corkObject = nullptr;
  actor = nullptr;
}

// Without a cork, the place where it last landed stands in for it.
Vector3 RodWithCork::GetCorkPosition() const { return corkObject ? corkObject->Position() : corkTargetPos; }

bool RodWithCork::ThrowCork(const Vector3& position) {
  if (!corkObject || !actor) return false;
  // Puts the cork under the character and no longer under the rod, whose animation would otherwise
  // drag it through the water.
  corkObject->SetParent(actor->object);
  corkObject->SetPosition(position);
  corkObject->SetRotation({});
  // The landing place stays fixed from here on, and the bobbing is added to it. Adding it to the
  // cork's own position would make it drift.
  corkTargetPos = position;
  isAttached = false;
  if (lineRenderer) lineRenderer->SetEnabled(true);
  DrawLine();
  return true;
}

void RodWithCork::ReturnCork() {
  // Sets the flag even if it returns here, so calling this each frame with the cork on the rod
  // costs next to nothing.
  if (std::exchange(isAttached, true) || !corkObject || !fishingrodRoot) return;
  corkObject->SetParent(fishingrodRoot.Get(), false);
  // Restores place, rotation and scale alike, because all three are relative to the parent, which
  // has just changed.
  corkObject->SetLocalPosition(corkHome_);
  corkObject->SetLocalRotation(corkHomeRotation_);
  corkObject->SetLocalScale(corkScale_);
  if (lineRenderer) lineRenderer->SetEnabled(false);
}

void RodWithCork::EndCast(const Vector3& position) {
  if (auto* animation = GetComponentInChildren<engine::Animation>()) animation->Stop();
  SoundManager::Instance().PlayPosition(-1, "3D-Water-Select", 0.8f, false, position);
}

void RodWithCork::UpdateCorkPosition(const Vector3& target, float angle, float speed) {
  if (!corkObject) return;
  // Covers at most speed times the frame's time, 0.2 units at speed 10 and 0.02 seconds. The cork
  // glides to a new target and does not jump.
  corkObject->SetPosition(engine::MoveTowards(corkObject->Position(), target, speed * engine::Clock::DeltaTime()));
  corkObject->SetAngles({0, angle + 90, 0});
}

void RodWithCork::DrawLine() {
  // Reads where the cork is now, so it has to be called after the cork has moved, or the line
  // trails behind by a frame.
  if (lineRenderer && rodTip) lineRenderer->points = {rodTip->Position(), GetCorkPosition()};
}

void RodWithCork::HangOnCork(engine::SceneObject& fish) const {
  if (!corkObject) return;
  fish.SetParent(corkObject.Get());
  fish.SetLocalPosition({});
  fish.SetLocalRotation({});
}

engine::SceneObject* RodWithCork::Splash(const Vector3& position) {
  auto* splash = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_fish_splash1", GameManager::Scene->FXGroup.Get());
  if (splash) splash->SetPosition(position);
  return splash;
}

// The rod for rivers and the sea.

bool Fishingrod::IsFishing(E_CHARACTER_STATE state) {
  // Relies on the order of the enum: a new fishing state has to be placed between these two to
  // count as one.
  return state >= E_CHARACTER_STATE::FISHING_CANCEL && state <= E_CHARACTER_STATE::FISHING_STORAGE;
}

void Fishingrod::SetAnimationSpeed(engine::Animation& animation, float speed) {
  CharacterBase::SetAnimSpeed(&animation, speed);
}

void Fishingrod::InitAnimation(engine::SceneObject& rod) { ToolAnimation::InitAnimation(rod, kRodClips); }

void Fishingrod::DropCork(const Vector3& position, std::int32_t fishRefID, Kivra::Blueprint::FishHabitat habitat) {
  DetachFromFishingrod(position, fishRefID, habitat);
  EndCast(position);
}

void Fishingrod::DetachFromFishingrod(const Vector3& position, std::int32_t fishRefID,
                                      Kivra::Blueprint::FishHabitat habitat) {
  // A cork that is already out stops the call here, so there is no second flock for the same cast.
  if (!isAttached || !ThrowCork(position)) return;
  targetFishRefID = fishRefID;
  PlayFxEffect(position);
  flockController = FishManager::Instance().SpawnFishFlock(corkObject.Get(), fishRefID, habitat);
  targetFish = flockController->GetTargetFish();
  auto grade = Designs().FishingGrade->Item(Me().GetFishingGrade());
  // Without a row for the player's grade the time is 0, and the fish bites almost as soon as it
  // swims around.
  nibbleTime = grade ? grade->FishNibbleTime() : 0;
}

void Fishingrod::FishFight(FishObject* fish) {
  if (fish) HangOnCork(*fish->object);
}

void Fishingrod::FishDisappear(FishObject* fish) {
  if (!fish) return;
  // Takes the fish off the cork, which is about to return to the rod. LetFishGo also looks at this
  // parent, and so leaves a fish that is vanishing to itself.
  fish->object->SetParent(GameManager::Scene->FishGroup.Get());
  fish->EnqueueChangeState(std::make_shared<FishStateDisappear>(false));
}

void Fishingrod::FishStorage(FishObject* fish) {
  if (!fish) return;
  fish->object->SetParent(GameManager::Scene->FishGroup.Get());
  FishManager::Instance().Despawn(fish->identity()->ID());
}

void Fishingrod::PlayFxEffect(const Vector3& position) {
  if (auto* splash = Splash(position)) splash->Destroy(2);
}

bool Fishingrod::CanFishTimeStart() const {
  return targetFish && targetFish->GetCurrentFishState() == E_FISH_STATE::RUN_AROUND;
}

void Fishingrod::DismissFlock(const FishObject* except) {
  if (flockController) flockController->DismissFlock(except);
}

void Fishingrod::LetFishGo() {
  // A parent other than FishGroup means that the fish still hangs on the cork. It is removed at
  // once, while the rest of the flock is sent off by DismissFlock.
  bool isOnTheHook = targetFish && targetFish->object->Parent() != GameManager::Scene->FishGroup.Get();
  if (isOnTheHook) FishManager::Instance().Despawn(targetFish->identity()->ID());
  DismissFlock(nullptr);
  flockController = nullptr;
  targetFish = nullptr;
}

void Fishingrod::Update() {
  if (!actor || !corkObject) return;
  E_CHARACTER_STATE state = actor->GetCurrentCharacterState();
  // Relies on the enum keeping the states with the cork in the water together, from HOLD to
  // LOOPING_TAKE.
  if (state >= E_CHARACTER_STATE::FISHING_HOLD && state <= E_CHARACTER_STATE::FISHING_LOOPING_TAKE) {
    MoveCork(state);
  } else {
    // Has to be read before the cork returns to the rod, because the splash belongs where it left
    // the water.
    Vector3 lastInWater = GetCorkPosition();
    AttachToFishingrod();
    if (state != lastState) OnLineIn(state, lastInWater);
  }
  // Keeps the state read at the start of this frame, even if MoveCork has changed it since. The
  // next frame thus still notices the change, and steps meant for the first frame of a state run
  // once.
  lastState = state;
}

void Fishingrod::MoveCork(E_CHARACTER_STATE state) {
  float deltaTime = engine::Clock::DeltaTime();
  Vector3 bob = Bobbing(animTimer, 3, 0.05f, 0);
  animTimer += deltaTime;
  switch (state) {
    case E_CHARACTER_STATE::FISHING_HOLD:
      WatchFish();
      targetPos = corkTargetPos + bob;
      break;
    case E_CHARACTER_STATE::FISHING_SHAKE:
      targetPos = corkTargetPos + Bobbing(animTimer, 15, 0.05f, -0.1f);
      break;
    case E_CHARACTER_STATE::FISHING_FIGHT:
      targetPos = corkTargetPos - Vector3::Up() * 0.2f;
      // Hangs the fish on the cork in the first frame of the fight alone.
      if (lastState != state) FishFight(targetFish.Get());
      break;
    case E_CHARACTER_STATE::FISHING_LOOPING:
      // Leads the cork around a circle of radius 0.5, a little under the surface. At 350 degrees a
      // second, a round takes just over a second.
      targetPos = corkTargetPos + bob + Heading(corkAngle) * 0.5f - Vector3::Up() * 0.3f;
      corkAngle += 350 * deltaTime;
      break;
    default:
      TakeLine();
  }
  UpdateCorkPosition(targetPos, corkAngle, 10);
  DrawLine();
}

void Fishingrod::WatchFish() {
  // A missing fish counts as one that has vanished, so the character cancels and does not wait for
  // a bite forever.
  E_FISH_STATE fishState = targetFish ? targetFish->GetCurrentFishState() : E_FISH_STATE::DISAPPEAR;
  if (fishState == E_FISH_STATE::SHAKE) {
    actor->ChangeState(std::make_shared<CharacterStateFishingShake>());
    // The target stays for the fight while the others leave.
    DismissFlock(targetFish.Get());
  } else if (fishState == E_FISH_STATE::DISAPPEAR) {
    actor->ChangeState(std::make_shared<CharacterStateFishingCancel>());
    DismissFlock(nullptr);
  } else if (CanFishTimeStart() && actor->IsPlayer() && targetFish->GetCurrentFishStateTime() > nibbleTime) {
    targetFish->ChangeState(std::make_shared<FishStateBite>(targetFishRefID == 0));
  }
}

void Fishingrod::TakeLine() {
  // Noted in the first frame after the looping, so the small circle below has a fixed centre.
  if (lastState == E_CHARACTER_STATE::FISHING_LOOPING) corkTakingPos = GetCorkPosition();
  targetPos = corkTakingPos + Heading(corkAngle) * 0.15f - Vector3::Up() * 0.13f;
  corkAngle += 600 * engine::Clock::DeltaTime();
  PlayFxEffect(GetCorkPosition());
  // A fishRefID of 0 means a cast without a catch: it goes through the same motions but ends in a
  // cancel.
  if (targetFishRefID != 0) {
    actor->ChangeState(std::make_shared<CharacterStateFishingStrike>(targetFish.Get()));
  } else {
    actor->ChangeState(std::make_shared<CharacterStateFishingCancel>());
    DismissFlock(nullptr);
  }
}

void Fishingrod::OnLineIn(E_CHARACTER_STATE state, const Vector3& lastInWater) {
  using enum E_CHARACTER_STATE;
  // Tells a cancel after the catch from one before it. STRIKE followed by CANCEL still stores the
  // fish, while HOLD followed by CANCEL lets it escape with a splash.
  bool wasLanded = lastState == FISHING_STRIKE || lastState == FISHING_NICE || lastState == FISHING_STORAGE;
  if (state == FISHING_STORAGE || (state == FISHING_CANCEL && wasLanded)) {
    FishStorage(targetFish.Get());
  } else if (state == FISHING_CANCEL) {
    FishDisappear(targetFish.Get());
    DismissFlock(targetFish.Get());
    PlayFxEffect(lastInWater);
  } else if (!IsFishing(state)) {
    // The character does something else now. Lets the fish go, because it would follow the cork onto land.
    LetFishGo();
  }
}

// The rod for the pond.

void PondFishingrod::DropCork(const Vector3& position, engine::SceneObject* spotEffect) {
  fishingSpotFX = spotEffect;
  if (!ThrowCork(position)) return;
  EndCast(position);
  floating_ = FloatCork();
  // Takes the first step now, so the cork does not wait a frame for its splash and its place on
  // the water.
  Update();
}

void PondFishingrod::Update() {
  // Without an actor the routine stands still. OnFreeResource therefore brings the cork back
  // itself and does not count on the end of the routine.
  if (actor && !floating_.IsDone()) floating_.Step();
}

void PondFishingrod::AttachFishObject(std::int32_t fishRefID, const Vector3& spawnPoint) {
  auto row = Designs().Fish->Item(fishRefID);
  if (!row) return;
  // Removes the fish of an earlier call, so the rod holds one at a time. An unknown id returns
  // above and leaves the present fish in place.
  LetFishGo();
  pondFishController = FishManager::Instance().SpawnPondFish(*row, corkObject.Get(), spawnPoint);
}

void PondFishingrod::Hook() {
  const auto& kinds = Designs().Fish->Records();
  // If no fish has come yet, the first kind in the design table is used, so that there is
  // something to hang on the cork.
  if (!pondFishController && kinds.begin() != kinds.end()) AttachFishObject(kinds.begin()->first, GetCorkPosition());
  // Set even if there is no fish to hang, because FloatCork ends on this flag and brings in the
  // line.
  hookFish = true;
  if (!GetFishObject()) return;
  HangOnCork(*GetFishObject()->object);
  pondFishController->ChangeState(std::make_shared<PondFishStateCatched>());
}

E_POND_FISH_STATE PondFishingrod::GetFishState() const {
  // NONE stands for a rod without a fish, so the checks built on this need no null test.
  return pondFishController ? pondFishController->GetState() : E_POND_FISH_STATE::NONE;
}

PondFishObject* PondFishingrod::GetFishObject() const {
  return pondFishController ? pondFishController->Object.Get() : nullptr;
}

bool PondFishingrod::IsFishAround() const { return GetFishState() == E_POND_FISH_STATE::RUN_AROUND; }

bool PondFishingrod::CanPressWheel() const {
  using enum E_POND_FISH_STATE;
  return GetFishState() == SHAKE || GetFishState() == RESIST || GetFishState() == NOT_RESIST;
}

void PondFishingrod::LetFishGo() {
  auto fish = std::exchange(pondFishController, nullptr);
  // A fish that is already disappearing is let go of but not despawned here.
  if (fish && fish->GetState() != E_POND_FISH_STATE::DISAPPEAR) FishManager::Instance().Despawn(fish->ID());
}

void PondFishingrod::TintLine(float strain) {
  constexpr engine::Color kSlack{0.7f, 0.7f, 0.7f, 1}, kAboutToSnap{1, 0, 0, 1};
  // Blends from grey to red. A tension of 50 arrives as a strain of 0.5 and gives 0.85, 0.35,
  // 0.35.
  if (auto material = lineRenderer ? lineRenderer->Material() : nullptr)
    material->Set("_Color", engine::Lerp(kSlack, kAboutToSnap, strain));
}

engine::Routine PondFishingrod::FloatCork() {
  constexpr double kSecondsToSettle = 3;
  PlayFxEffect(corkTargetPos);
  // Clears what the last cast left behind. A hook that comes during the three seconds below is
  // kept and acted on after them.
  hookFish = false;
  TintLine(0);
  for (double start = engine::Clock::Time(); engine::Clock::Time() - start < kSecondsToSettle;) {
    UpdateCorkPosition(corkTargetPos + Bobbing(engine::Clock::Time(), 3, 0.05f, 0), 0, 10);
    DrawLine();
    co_yield nullptr;
  }
  // Serves as the height of the water for the rest of the cast, for the cork as well as for the
  // effect at the spot.
  float restingHeight = GetCorkPosition().y;
  while (actor) {
    E_CHARACTER_STATE state = actor->GetCurrentCharacterState();
    if (hookFish || state == E_CHARACTER_STATE::POND_FISHING_CANCEL || state == E_CHARACTER_STATE::POND_FISHING_CATCH)
      break;
    FollowWheel();
    // Uses the state read before FollowWheel, so a change made by the wheel reaches the cork a
    // frame later.
    CorkCourse course = CourseOfCork(state, restingHeight);
    UpdateCorkPosition(course.target, 0, course.speed);
    if (fishingSpotFX) fishingSpotFX->SetPosition({GetCorkPosition().x, restingHeight, GetCorkPosition().z});
    TintLine(tension * 0.01f);
    DrawLine();
    co_yield nullptr;
  }
  // Saved before the cork returns to the rod, as the splash belongs at this place.
  corkTakingPos = GetCorkPosition();
  PlayFxEffect(corkTakingPos);
  AttachCorkToRod();
}

void PondFishingrod::FollowWheel() {
  if (!wheelControlled) return;
  // A resisting fish cannot be pulled in: pressing the wheel then has the same result as letting
  // it go.
  if (wheelPressed && GetFishState() != E_POND_FISH_STATE::RESIST) {
    actor->ChangeState(std::make_shared<CharacterStatePondFishingPull>());
  } else {
    actor->ChangeState(std::make_shared<CharacterStatePondFishingRelease>());
  }
}

PondFishingrod::CorkCourse PondFishingrod::CourseOfCork(E_CHARACTER_STATE state, float restingHeight) const {
  double time = engine::Clock::Time();
  Vector3 cork = GetCorkPosition(), tug = Bobbing(time, 20, 0.05f, 0);
  // Both points take the resting height and not the cork's own, which contains the last sway.
  // Otherwise the sways would add up from frame to frame.
  Vector3 here(cork.x, restingHeight, cork.z), landing(corkTargetPos.x, restingHeight, corkTargetPos.z);
  bool isReleasing = state == E_CHARACTER_STATE::POND_FISHING_RELEASE;
  bool resists = GetFishState() == E_POND_FISH_STATE::RESIST;

  if (!isReleasing && state != E_CHARACTER_STATE::POND_FISHING_PULL) {
    if (GetFishState() == E_POND_FISH_STATE::SHAKE) return {landing + Bobbing(time, 20, 0.05f, -0.2f)};
    return {corkTargetPos + Bobbing(time, 5, 0.02f, -0.1f)};
  }
  // The pull and the fish cancel each other out, and the cork trembles on the spot.
  if (wheelPressed && resists) return {here + tug};
  // The tauter the line, the slower the pull: a tension of 1 gives a speed of 0.2, and one of 50
  // about 0.102. The lower limit of 0.01 prevents a division by zero.
  if (wheelPressed) return {actor->object->Position() + tug, 0.1f / std::max(tension, 0.01f) + 0.1f};
  // Lets the cork drift back to where it landed. The target lies just one frame's step ahead,
  // which holds the drift to 0.3 units a second.
  if (resists || (isReleasing && !pondFishController))
    return {engine::MoveTowards(here, landing, 0.3f * engine::Clock::DeltaTime()) + tug};
  return {corkTargetPos + Bobbing(time, 15, 0.05f, -0.1f), tension * 0.01f / 100 + 0.1f};
}
