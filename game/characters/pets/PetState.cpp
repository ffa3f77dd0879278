/*
 * Drives what pets do over time, as routines that give way for a frame with co_yield nullptr or
 * for longer with StateWaitForSeconds. Moves are watched through an Arrival, whose flag the end of
 * the move sets while the routine polls it. Field pets carry ExitClip from one state to the next:
 * a pose stores its closing clip there, and Idle and EatFieldPet play it before they send the pet
 * elsewhere. The routines for eating and for the time skip finish by refreshing the signs and
 * choosing the pet's next state, while following and walking around go on in a loop.
 */
#include "game/characters/pets/PetState.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetObject.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/avatar/AvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/views/floating/FloatingPetNumbers.h"
#include "game/world/animals/AnimalClips.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/traits/marks/PetTraits.h"
#include "schema/design/Constant.h"
#include "schema/design/Elf.h"

#include <algorithm>

namespace PetState {
namespace {

using Pose = TraitPetAnim::InPetHouseAnim;

// Whether a move has ended. Each move needs an object of its own, because the next move also reports the end of the one
// before.
class Arrival {
 public:
  // Passing true makes a move that is already over, so loops that wait for it end without a move
  // having been started.
  explicit Arrival(bool isThere = false) : isThere_(std::make_shared<bool>(isThere)) {}
  explicit operator bool() const { return *isThere_; }
  // The handler holds its own share of the flag, so it may still fire after the routine has
  // dropped the Arrival.
  CreatureObject::Handler Handler() const {
    return GOAction<>::New()->OnAlways([isThere = isThere_] { *isThere = true; });
  }

 private:
  std::shared_ptr<bool> isThere_;
};

// The limit is for the squared distance, so places less than 0.00001 apart count as the same.
bool IsSamePlace(engine::Vector2 a, engine::Vector2 b) { return (a - b).SquareLength() < 1e-10f; }

Arrival GoToSocket(FieldPetObject& pet, const Pose& pose) {
  engine::SceneObject* socket = pose.socketName.empty() ? nullptr : pet.GetSocketInPetHouse(pose.socketName);
  // A pose without a socket, or one whose socket is not found, counts as reached, and the pet
  // takes it up where it stands.
  Arrival stopped(!socket);
  if (socket) pet.MoveToTransform(socket, stopped.Handler());
  return stopped;
}

// Takes the clip out of ExitClip while playing it, so the next state does not play it a second
// time. Returns the seconds to wait.
float LeavePose(FieldPetObject& pet) { return PlayAnimation(pet, std::exchange(pet.ExitClip, {}), 0); }

template <class Number>
Number* FloatOver(const PetObject& pet, std::string_view widget) {
  // Returns nullptr if the widget cannot be spawned or lacks the wanted component, so callers have
  // to check before they fill in a number.
  engine::SceneObject* shown = WidgetManager::Instance().Spawn(widget);
  if (!shown) return nullptr;
  if (auto* follow = shown->GetComponent<TFollowObject>()) follow->SetTarget(pet.object);
  return shown->GetComponent<Number>();
}

float LengthOfEffect(engine::SceneObject* effect) {
  float longest = 0;
  if (!effect) return longest;
  for (auto* particles : effect->GetComponentsInChildren<engine::ParticleSystem>()) {
    // The delay counts too: systems of 2 seconds after 0.5 and of 1 second after 1 give 2.5.
    longest = std::max(longest, particles->duration + particles->startDelay);
  }
  return longest;
}

}  // namespace

float PlayAnimation(PetObject& pet, const std::string& clip, float normalizedTime) {
  auto* resident = dynamic_cast<FieldPetObject*>(&pet);
  TraitPetHouse* house = resident ? resident->GetTraitPetHouse() : nullptr;
  if (house && house->shadowPlay && house->anim) {
    bool hasClip = house->anim->State(clip) != nullptr;
    // Also changes the start of the pet's own clip below. The fallback clip begins at 0, and a pet
    // started at 0.6 would be out of step with it.
    if (!hasClip) normalizedTime = 0;
    AnimalClips::Change(*house->anim, hasClip ? clip : house->fallbackClip, false, normalizedTime,
                        CreatureObject::CrossFadeTime);
  }
  return pet.PlayAnimation(clip, normalizedTime);
}

engine::Routine Follow(engine::Ref<MyPetObject> pet) {
  constexpr float kJumpFrom = 3, kStopDistance = 1.5f;
  auto* avatar = AvatarManager::Instance().Avatars.Find(pet->Number());
  engine::Ref<CharacterBase> player = avatar ? (*avatar)->Character.Get() : nullptr;
  // Begins with the present path id, so a path that the player is already on is not followed, just
  // the ones after it. Without a character the loop does not start and the routine ends.
  for (std::int32_t pathID = player ? player->PathID : 0; player;) {
    if (player->PathID == pathID) {
      co_yield nullptr;
      continue;
    }
    pathID = player->PathID;
    // Needs no yield: pathID is up to date by now, so the next pass waits a frame.
    if (player->Path.size() < 2) continue;
    // A copy, because the player may set out on another path during the wait below.
    std::vector<engine::Vector3> path = player->Path;
    co_yield StateWaitForSeconds(engine::RandomRange(0.1f, 0.5f));
    // A pet 5 units from the start of the path is put there at once, while one 2 units away walks
    // from where it is.
    if (engine::Distance(pet->currentPosition, path.front().XY()) > kJumpFrom) {
      pet->SetPosition(path.front().XY());
      pet->UpdatePhysics(false);
    }
    pet->MovePath(std::move(path), kStopDistance, nullptr);
  }
}

engine::Routine Follow(engine::Ref<ElfPetObject> pet, engine::Ref<CharacterBase> character) {
  constexpr float kTouching = 1.2f, kSecondsToPass = 2, kMinDistance = 3, kMaxDistance = 20;
  while (character) {
    engine::Vector2 characterPos = character->currentPosition;
    if (engine::Distance(pet->currentPosition, characterPos) <= kMinDistance) {
      co_yield nullptr;
      continue;
    }
    GridPos cell;
    float height = 0, angle = 0;
    SceneHelper::FindEmptyPositionAroundActor2(character.Get(), 2, 2, cell, height, angle);
    engine::Vector2 spot = MathFunctions::GetLogicPosByGridPos(cell);
    // Begins as reached if the spot is more than 20 away. The pet is then placed there directly,
    // and the waiting loop below runs for a single frame.
    Arrival reached(engine::Distance(pet->currentPosition, spot) > kMaxDistance);
    if (reached) {
      pet->Stop();
      pet->SetHeight(height);
      pet->SetAngle(angle);
      pet->SetPosition(spot);
      pet->UpdatePhysics(false);
    } else {
      // Set before each move, because the player may have changed to or from the joystick since
      // the last one.
      pet->SetPace(UIManager::Instance().GetCurrentState() == UIState::Joystick ? 2 : 1);
      pet->MoveTo(spot.x, spot.y, reached.Handler());
    }
    // Waits for at least a frame, because a move may end before MoveTo() returns.
    float held = 0;  // seconds for which the character has blocked the pet, which cannot pass through it
    do {
      co_yield nullptr;
      // Counts unbroken contact: one frame at a distance of 1.2 or more sets the time back to 0.
      // characterPos is still right here, because the loop ends once the character has moved.
      bool isTouching = engine::Distance(pet->currentPosition, characterPos) < kTouching;
      held = isTouching ? held + engine::Clock::DeltaTime() : 0;
    } while (!reached && held < kSecondsToPass && character && IsSamePlace(character->currentPosition, characterPos));
    // Stops just the blocked pet, which is near enough for the check at the top to let it rest. If
    // the character has walked on instead, the old move continues while the next pass plans a new
    // one.
    if (!reached && held >= kSecondsToPass) pet->Stop();
  }
}

engine::Routine Idle(engine::Ref<FieldPetObject> pet) {
  pet->AttachToSpine();
  if (!pet->ExitClip.empty()) co_yield StateWaitForSeconds(LeavePose(*pet));
  // A copy, so that the reference to the present pose stays valid over the waits in the loop.
  const std::vector<Pose> restSet = pet->Clips().restSet;
  if (restSet.empty()) co_return;
  const int poses = static_cast<int>(restSet.size());
  // A random start, so that pets that lie down together do not breathe in step.
  float startNormalizedTime = engine::RandomRange(0.0f, 0.8f);
  for (int restIndex = 0;; startNormalizedTime = 0) {
    if (!pet->ExitClip.empty()) co_yield StateWaitForSeconds(LeavePose(*pet));
    const Pose& pose = restSet[restIndex];
    // Picks the pose after this one. With three poses the order is 0, then 1 or 2, then 0 again;
    // with a single pose it stays 0.
    restIndex = restIndex == 0 && poses > 1 ? engine::RandomRange(1, poses) : 0;
    for (Arrival stopped = GoToSocket(*pet, pose); !stopped;) co_yield nullptr;
    if (!pose.startClip.empty()) co_yield StateWaitForSeconds(PlayAnimation(*pet, pose.startClip, 0));
    // Set after the start clip, once the pet is in the pose and needs a way out of it. It stays
    // set if the routine ends below, for the next state to use.
    pet->SetExitAnimClip(pose.endClip);
    if (!pose.idleClip.empty()) {
      float playTime = PlayAnimation(*pet, pose.idleClip, startNormalizedTime);
      // Equal ends mean that no range is set. A range of 5 to 9 holds the pose for a random time
      // between those seconds, even if the clip loops.
      bool hasRange = pose.idleRange.x != pose.idleRange.y;
      if (pose.loop && !hasRange) co_return;  // the pet stays in this pose
      co_yield StateWaitForSeconds(hasRange ? engine::RandomRange(pose.idleRange.x, pose.idleRange.y) : playTime);
    }
    // Without this, a pose that has neither clips nor a socket would keep the loop running and
    // never hand control back.
    co_yield nullptr;
  }
}

engine::Routine EatFieldPet(engine::Ref<FieldPetObject> pet, std::int32_t) {
  engine::Ref<PetHouseObject> house;
  if (auto home = PetHouseManager::Instance().Ctrls.Find(static_cast<std::int32_t>(pet->Number())))
    house = home->Object;
  engine::Ref<engine::SceneObject> feedFx;
  if (engine::SceneObject* bowl = house ? GOHelper::FindChild(house->object, "Food_position") : nullptr) {
    // Spawned without a parent, so it does not vanish with the house or the pet and is destroyed
    // by hand after the meal.
    feedFx = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "PET_FX_Food_Appear", nullptr);
    if (feedFx) feedFx->SetPosition(bowl->Position());
  }
  if (!pet->ExitClip.empty()) co_yield StateWaitForSeconds(LeavePose(*pet));
  pet->UpdateFX();
  const Pose pose = pet->Clips().eat;
  for (Arrival stopped = GoToSocket(*pet, pose); !stopped;) co_yield nullptr;
  pet->PlayFullFX();
  if (!pose.startClip.empty()) co_yield StateWaitForSeconds(PlayAnimation(*pet, pose.startClip, 0));
  pet->SetExitAnimClip(pose.endClip);
  if (!pose.idleClip.empty()) {
    float playTime = PlayAnimation(*pet, pose.idleClip, 0);
    if (pose.loop) co_return;  // the pet goes on eating
    co_yield StateWaitForSeconds(pose.idleRange.x == pose.idleRange.y ? pose.idleRange.x : playTime);
  }
  if (house) house->HideFood();
  if (feedFx) feedFx->Destroy();
  pet->SetStateIdle();
}

// Has no clip of its own: it refreshes the signs and returns to following at once.
engine::Routine EatMyPet(engine::Ref<MyPetObject> pet, std::int32_t) {
  pet->UpdateFX();
  pet->SetStateFollow();
  co_return;
}

engine::Routine EatElfPet(engine::Ref<ElfPetObject> pet, std::int32_t foodRefID, engine::Ref<CharacterBase> character) {
  auto food = Designs().ElfFood->Item(foodRefID);
  // The number is an extra. If the food is unknown or the widget does not appear, the elf still
  // goes back to its character.
  if (auto* number = food ? FloatOver<FloatingPetExp>(*pet, "Floating Pet Exp") : nullptr) {
    number->exp = "+" + NumberExtensions::ToNumberString(food->Exp());
  }
  pet->UpdateFX();
  pet->SetStateFollow(character);
  co_return;
}

engine::Routine ProductTimeSkip(engine::Ref<PetObject> pet) {
  if (auto* number = FloatOver<FloatingPetPower>(*pet, "Floating Pet Power")) {
    number->minTime = ConstantOf(Kivra::Blueprint::ConstantType::PetFactoryProductTimeSkipMinute);
  }
  pet->StopActionAvailableFX();
  // Taken before the clip starts, because effect and clip run side by side. With an effect of 3
  // seconds and a clip of 2, the wait after the clip is 1 second; with a clip of 4 there is none.
  double effectEnd = engine::Clock::Time() + LengthOfEffect(pet->PlayProductCompletedFX());
  if (!pet->Clips().skillClips.empty()) {
    co_yield StateWaitForSeconds(PlayAnimation(*pet, pet->Clips().skillClips.front(), 0));
  }
  if (double left = effectEnd - engine::Clock::Time(); left > 0) co_yield StateWaitForSeconds(static_cast<float>(left));

  // The state that follows depends on the kind of pet: the player's companion follows again, and a
  // field pet goes back to its poses.
  if (auto* companion = dynamic_cast<MyPetObject*>(pet.Get())) {
    companion->UpdateFX();
    companion->SetStateFollow();
  } else if (auto* resident = dynamic_cast<FieldPetObject*>(pet.Get())) {
    resident->UpdateFX();
    resident->SetStateIdle();
  }
}

engine::Routine WalkAround(engine::Ref<BrandPetObject> pet) {
  constexpr double kLongestWalk = 15;
  // Waits until the town is loaded. Until then, each thing that is placed would make all paths be searched again.
  while (!GameManager::IsTownActive()) co_yield nullptr;
  for (;;) {
    // Repeated before each walk, since something may be built on the spot at any time.
    pet->LeaveBuiltSpot();
    engine::Vector2 next = pet->FindNextPos(10);
    // The chosen place may be where the pet already is. No move is started then, and another place
    // is drawn a frame later.
    Arrival reached(IsSamePlace(next, pet->currentPosition));
    if (!reached) pet->MoveTo(next.x, next.y, reached.Handler());
    // A wall that is built in the pet's way may keep it from arriving.
    double latest = engine::Clock::Time() + kLongestWalk;
    do {
      co_yield nullptr;
    } while (!reached && engine::Clock::Time() < latest);
    if (!reached) pet->Stop();
  }
}

engine::Routine Talk(engine::Ref<BrandPetObject> pet) {
  auto isTalking = [] { return WidgetManager::Instance().IsActive("Dialog Widget"); };
  pet->Stop();
  if (auto* player = AvatarManager::Instance().GetPlayerCharacter()) pet->UpdateTargetAngle(player->currentPosition);
  if (pet->GetAnimationClip("idle02")) pet->GetComponent<engine::Animation>()->Play("idle02");
  // Without this first wait, the loop below would find no dialog yet and the pet would walk off
  // before the talk opened.
  while (!isTalking()) {
    pet->UpdatePhysics(true);
    co_yield nullptr;
  }
  while (isTalking()) co_yield StateWaitForSeconds(0.5f);
  pet->SetStateWalk();
}

}  // namespace PetState
