/*
 * Keeps one wild animal's data apart from its scene object, which can come and go. ResetPhysics
 * creates, shows or hides the object as the player moves between outdoors and indoors; Spawn
 * builds it at the slot and passes the model's details to it. Disappear gives the slot back first,
 * then lets the object play its exit, or has the manager remove the animal if there is no object.
 */
#include "game/world/animals/AnimalController.h"

#include "engine/math/Random.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/AnimalData.h"
#include "game/design/Contents.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/animals/AnimalStates.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/markers/AnimalSlot.h"
#include "schema/design/Animal.h"

// The base reads the ID before `data` is moved from, and Placement reads the member, so Data must
// stay declared before Placement.
AnimalController::AnimalController(std::shared_ptr<AnimalData> data)
    : ObjectController(data->InstanceID), Data(std::move(data)), Placement(true, Data->GridPos, {}, 0) {
  Placement.SetSizeOffset(1, 1, 0, 0);
}

void AnimalController::LetPlayerKick(std::weak_ptr<AnimalController> animal, bool uiToBasic) {
  constexpr int kSlingshot = GameConfig::Contents::ItemRefID_Slingshot;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return;
  CharacterHelper::PlayActionTryEquipTool(kSlingshot);
  // The state gets a weak pointer, so the animal may be despawned while the player is still busy
  // with it.
  player->ChangeState(std::make_shared<CharacterStateKickWildAnimal>(animal, kSlingshot, uiToBasic));
}

bool AnimalController::IsPlayerKicking() {
  const PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  return player && player->GetCurrentCharacterState() == E_CHARACTER_STATE::KICK_WILDANIMAL;
}

// Does nothing if the object exists or if the design or slot cannot be found. In the latter case
// Object stays empty, so a later ResetPhysics() tries again.
void AnimalController::Spawn() {
  const auto& design = Data->AnimalRef;
  auto slot = GetOrNull(DataManager::Instance().AnimalSlots, Data->SlotID);
  if (Object || !design || !slot) return;
  engine::SceneObject* made = ResourceHelper::CreateAnimal(-1, 0, "+Animal", GameManager::Scene->AnimalGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<::AnimalObject>(made);
  Object->SetResourceInfo(design->BundleNumber(), design->ID(), design->Name(), design->BoneName(),
                          static_cast<float>(design->WalkSpeed()), static_cast<float>(design->RunSpeed()),
                          Data->SlotID);
  // AnimalCollider finds the controller through this ID.
  GOHelper::GetOrAddComponent<Identity>(made)->Set(ControllerID, 0);

  GridPos cell = slot->GetGridPos();
  Object->isOutdoor = Placement.IsOutdoor;
  Object->SetPosition(MathFunctions::GetLogicPosByGridPos(cell));
  Object->SetHeight(MathFunctions::GetRaycastHeightByGridPos(cell, LayerDef::maskForMountableCollision));
  Object->SetAngle(static_cast<float>(engine::RandomRange(0, 360)));
  Object->ForceUpdatePhysics();
  made->SetActive(true);
  Loaded = true;
}

void AnimalController::Despawn() {
  // Object is emptied before the cleanup, so a second call finds nothing to destroy.
  if (auto animal = std::exchange(Object, nullptr)) {
    animal->OnFreeResource();
    animal->object->SetActive(false);
    animal->object->Destroy();
  }
  Loaded = false;
  EndGuards();
}

// An object that is out of place is hidden but kept; a missing one is created only when the player
// is where the animal belongs.
void AnimalController::ResetPhysics() {
  bool isHere = Placement.IsOutdoor == DataManager::Instance().IsOutdoor();
  if (Object) {
    Object->object->SetActive(isHere);
  } else if (isHere) {
    Spawn();
  }
}

E_ANIMAL_STATE AnimalController::GetAnimalCurrentState() const {
  return Object ? Object->GetCurrentState() : E_ANIMAL_STATE::IDLE;
}

void AnimalController::UpdateIdleStateForce() {
  if (Object) Object->EnqueueIdleState();
}

// May be called repeatedly, because the flag lets the slot be freed once. Freed twice, its number
// would be listed twice and two animals could get the same place.
void AnimalController::Disappear() {
  // Frees the slot at once, because the server sends the next animal together with the news that this one leaves.
  if (!std::exchange(isLeaving_, true)) AnimalManager::Instance().FreeSlot(Data->SlotID);
  if (Object) return Object->EnqueueChangeState(std::make_shared<AnimalStateDisappear>(), false);
  // The manager drops its pointer to this controller here, which may destroy it, so no member may
  // be used afterwards.
  AnimalManager::Instance().Despawn(ID());
}
