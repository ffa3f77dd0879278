/*
 * Shows an elf behind the character that it follows and hides it while there is no such character
 * where the player is. Spawn makes the model, and AttachToCharacter asks LeaderOf for the leader,
 * places the elf and starts the follow state. AttachToCharacter can be called again at any time,
 * for example when a worker's character appears, and chooses the leader anew.
 */
#include "game/characters/pets/ElfPetController.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/masters/Master.h"
#include "game/characters/masters/MasterManager.h"
#include "game/characters/pets/PetModels.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/town/AgentLocation.h"
#include "game/foundation/containers/DictionaryExtensions.h"

namespace {

// Returns the character that the elf follows, or nullptr if there is none where the player is.
CharacterBase* LeaderOf(const ElfPetData& elf) {
  if (elf.followTarget() == ElfPetFollowTarget::Master) {
    Master* master = MasterManager::Instance().FindMaster(elf.MasterId());
    // The worker must be where the player is: one that is not indoors leads its elf only while the
    // player is outdoors.
    return master && master->GetData()->SpawnLoc->indoor != DataManager::Instance().IsOutdoor() ? master : nullptr;
  }
  if (elf.followTarget() != ElfPetFollowTarget::Player) return nullptr;
  if (!elf.FromOtherPlayer) return AvatarManager::Instance().GetPlayerCharacter();
  auto avatar = GetOrNull(AvatarManager::Instance().Avatars, elf.FromOtherPlayerID);
  return avatar && avatar->Position.IsHere() ? avatar->Character.Get() : nullptr;
}

}  // namespace

ElfPetController::ElfPetController(std::shared_ptr<ElfPetData> data)
    : ObjectController({IdentifierType::ElfPet, data->ElfID()}), Data(std::move(data)) {}

void ElfPetController::Spawn() {
  // Stays true even if no model can be made. The other methods test Object, not this flag.
  Loaded = true;
  engine::SceneObject* model = PetModels::Create(*Data);
  if (!model) return;
  Object = GOHelper::GetOrAddComponent<ElfPetObject>(model);
  PetModels::SetUp(*Object, *this, Data->BundleNumber(), Data->ResourceName(), true);
  Object->PreparePathMove();
  AttachToCharacter();
}

void ElfPetController::Release() {
  PetModels::Destroy(std::exchange(Object, nullptr).Get());
  Loaded = false;
  EndGuards();
}

void ElfPetController::AttachToCharacter() {
  if (!Object) return;
  // Stored before the state changes, because SetStateFollow and SetStateEat pass it on to the
  // model. Without a leader the elf is only hidden and its state is left alone.
  character = LeaderOf(*Data);
  Object->object->SetActive(character.Get() != nullptr);
  if (!character) return;
  PetModels::PutBehind(*Object, *character);
  SetStateFollow();
}

void ElfPetController::SetStateFollow() {
  if (Object) Object->SetStateFollow(character);
}

void ElfPetController::SetStateEat(std::int32_t foodRefID) {
  if (Object) Object->SetStateEat(foodRefID, character);
}

bool ElfPetController::IsPossibleAction() const { return Data->IsCollectPossible(); }
bool ElfPetController::IsPossibleFeed() const { return Data->CanGrow() && Data->CanFeed(); }
