/*
 * Creates, places and removes the model of a pet that follows an avatar. Spawn builds the model
 * and puts it behind the character, ResetPhysics places it again or hides it, and Release destroys
 * it. Pet and avatar share one number, so each placement looks the avatar up by that number
 * instead of keeping a pointer to it.
 */
#include "game/characters/pets/MyPetController.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/pets/PetModels.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Pet.h"

MyPetController::MyPetController(std::shared_ptr<MyPetData> data)
    : ObjectController(data->InstanceID), Data(std::move(data)) {}

void MyPetController::Spawn() {
  Object = PetModels::Make<MyPetObject>(*this, Data->PetRef, true);
  AttachToCharacter();
  Loaded = true;
}

void MyPetController::Release() {
  // std::exchange empties Object before the model is destroyed, so the field does not refer to a
  // dying model. Without a model, Destroy gets nullptr and returns.
  PetModels::Destroy(std::exchange(Object, nullptr).Get());
  Loaded = false;
  EndGuards();
}

void MyPetController::AttachToCharacter() {
  if (!Object) return;
  auto avatar = GetOrNull(AvatarManager::Instance().Avatars, ID().No());
  // With no character to stand behind, the model is only hidden, not destroyed, so ResetPhysics
  // can show it later.
  if (!avatar || !avatar->Character) return Object->object->SetActive(false);
  PetModels::PutBehind(*Object, *avatar->Character);
  Object->SetStateFollow();
}

void MyPetController::ResetPhysics() {
  if (!Object) return;
  DataManager& game = DataManager::Instance();
  auto avatar = GetOrNull(AvatarManager::Instance().Avatars, ID().No());
  // An avatar can be known while it is in another town, or indoors while the player is outdoors.
  // The pet is shown only if both town and side match.
  bool isHere = avatar && avatar->Character && avatar->Position.TownRefID == game.Town->TownRefID &&
                avatar->Character->isOutdoor == game.IsOutdoor();
  Object->object->SetActive(isHere);
  if (isHere) AttachToCharacter();
}

bool MyPetController::IsPossibleAction() const { return Data->IsCollectPossible() || Data->IsProductTimeSkip(); }
bool MyPetController::IsPossibleFeed() const { return Data->CanGrow() && Data->CanFeed(); }
