/*
 * Links two separate events: a touch makes the player's character walk to the passage, and the
 * character's collider entering the trigger makes the player leave. OnTriggerEnter() does not
 * leave at once but starts a routine that calls OnWarp() at the end of the frame. There the type
 * of the current interior decides between leaving a building and leaving a house. All of this
 * hangs on `readyToWarp`, which Update() counts up and which enabling or leaving sets back to
 * zero.
 */
#include "game/world/markers/Warp.h"

#include "engine/physics/BoxCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/displays/Lantern.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/Debug.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/traits/TraitTouchable.h"

static const engine::Declares<Warp> declaredWarp("Warp", [](auto& d) {
  d.Field("floor", &Warp::floor);
  d.Field("exitIndicator", &Warp::exitIndicator);
  d.Operation("OnTouch", &Warp::OnTouch);
  d.Operation("OnTriggerEnter", &Warp::OnTriggerEnter);
});

void Warp::Awake() {
  GOHelper::GetOrAddComponent<Identity>(object)->Set(InstanceID(IdentifierType::Warp, 0), 0);
  GOHelper::GetOrAddComponent<TraitTouchable>(object);
  // Keeps a collider that is already there and adds a box only if there is none. A box gets the
  // fixed size in both cases.
  auto* collider = GetComponent<engine::Collider>();
  if (!collider) collider = object->AddComponent<engine::BoxCollider>();
  if (auto* box = GetComponent<engine::BoxCollider>()) box->SetSize({1, 6, 1});
  collider->isTrigger = true;
  object->SetTag("Warp");
}

void Warp::Update() { readyToWarp += engine::Clock::DeltaTime(); }

// Half the depth plus half a unit, in front of the passage: with a z scale of 1 the place is 1
// unit ahead, with 2 it is 1.5.
engine::Vector3 Warp::GetPhysicPos() const {
  return object->Position() + object->Forward() * (object->LocalScale().z * 0.5f + 0.5f);
}

void Warp::OnTouch() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !UIManager::Instance().IsAllowAvatarMove()) return;
  if (CharacterHelper::IsPropAttachedState(player->GetCurrentCharacterState())) return;
  CharacterHelper::PlayerActionEnter(*player, *object);
}

// Whether the player's way leads to a place in the room. If furniture surrounds the door, such a way ends on the
// doormat, and must not lead outside.
static bool WantsIntoRoom(const engine::SceneObject& visitor, const engine::SceneObject& warp) {
  auto* character = visitor.GetComponent<CharacterBase>();
  if (!character || character->moveType != CharacterBase::MoveType::Path) return false;
  engine::Vector3 wish = MathFunctions::GetWorldPhysicPosByLogicPos(character->GetRequestedPosition(), 0);
  // Measures how far the wish lies in front of the door, whatever its offset to the side. A goal 2
  // units ahead gives 2 and keeps the player in; one straight beside the door gives 0 and lets
  // them out.
  return Dot(wish - warp.Position(), warp.Forward()) > 0.5f;
}

void Warp::OnTriggerEnter(engine::Collider* other) {
  // A lantern is turned away before the search for its owner, or its collider could count as the
  // player's.
  if (readyToWarp <= 1 || !other || other->GetComponentInParent<Lantern>()) return;
  engine::SceneObject* visitor = GOHelper::FindTouchableObject(other->object);
  if (visitor && visitor->Tag() == "Player" && !WantsIntoRoom(*visitor, *object)) StartRoutine(WarpAfterThisFrame());
}

engine::Routine Warp::WarpAfterThisFrame() {
  co_yield engine::WaitForEndOfFrame();
  OnWarp();
}

void Warp::OnWarp() {
  if (floor != 0) return;
  // Starts the one-second wait again, so that further contacts while the player is leaving do not
  // call this twice. Passages on other floors have returned before this.
  readyToWarp = 0;
  if (engine::SceneObject* arrow = exitIndicator ? exitIndicator->Find("DRT") : nullptr) {
    engine::Tweens::MoveLocal(arrow, {0, 0, 0.5f}, 0.7f).Ease(engine::EaseType::easeOutQuad);
  }
  auto openDoor = [this] { SoundManager::Instance().PlayGameObject(-1, "3D-Door-Open", 0.8f, false, object); };
  DataManager& data = DataManager::Instance();
  switch (data.GetWorldScene().InteriorID.idType) {
    case IdentifierType::ShopInterior:
    case IdentifierType::AquariumInterior:
    case IdentifierType::BeautyShopInterior:
    case IdentifierType::CraftShopInterior:
      openDoor();
      return SceneHelper::LeaveBuilding(nullptr);
    case IdentifierType::HouseInterior:
      // WarpCtx is set while the player is already on the way to another place.
      if (data.MyAvatar && data.MyAvatar->WarpCtx) return;
      openDoor();
      return SceneHelper::LeaveHouse(nullptr);
    default:
      DCon::LogWarning("Undefined Interior Type.");
  }
}
