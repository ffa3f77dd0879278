/*
 * Holds the controllers of four kinds of pets, each kind in its own list, and drives them
 * together. Spawn creates a controller, lists it and lets it build its model; the Despawn
 * functions and UnloadTown take it down and remove it from the list. When a scene is prepared, the
 * handler from the constructor first places the pets again and then chooses the one that gets the
 * tip icon. Find hides the differences between the kinds behind one small struct.
 */
#include "game/characters/pets/PetManager.h"

#include "game/characters/pets/BrandPetController.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/BrandPetData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/TipIconManager.h"
#include "schema/design/Ticket.h"

namespace {

template <class Key, class Controller, class Data>
std::shared_ptr<Controller> AddPet(KVList<Key, std::shared_ptr<Controller>>& all, const std::shared_ptr<Data>& data) {
  auto pet = std::make_shared<Controller>(data);
  // The pet is listed before it is spawned, so code that runs during Spawn can already find it.
  all.Add(static_cast<Key>(pet->ID().No()), pet);
  pet->Spawn();
  return pet;
}

template <class List, class Key>
void ReleasePet(List& all, Key key) {
  // `pet` is a copy of the shared pointer, so the controller stays alive until the function ends,
  // even after Remove. An unknown key is ignored.
  auto pet = all.Find(key);
  if (!pet) return;
  pet->Release();
  all.Remove(key);
}

template <class List>
void ReleasePets(List& all) {
  // The list is cleared only after the loop, because removing entries inside it would disturb the
  // iteration.
  for (const auto& [key, pet] : all) pet->Release();
  all.Clear();
}

template <class Controller>
PetManager::Pet AsAnyPet(const std::shared_ptr<Controller>& pet) {
  if (!pet) return {};
  // Ctrl shares ownership of the controller, but Object is a plain pointer that ends with the
  // model. The two flags are a snapshot, so callers should ask again rather than keep the result.
  return {pet, pet->Object.Get(), pet->Data->CanGrow(), pet->Data->CanFeed()};
}

}  // namespace

PetManager::PetManager() {
  auto reset = [this](const WorldEventManager::Event&) {
    // Placing comes first, because it can show or hide the models that the icon may be attached
    // to.
    OnResetWorldPosition();
    UpdateTipIcon();
  };
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(reset).ForTheProcess();
}

std::shared_ptr<FieldPetController> PetManager::Spawn(const std::shared_ptr<FieldPetData>& data) {
  return AddPet(FieldPets, data);
}

std::shared_ptr<BrandPetController> PetManager::Spawn(const std::shared_ptr<BrandPetData>& data) {
  return AddPet(BrandPets, data);
}

std::shared_ptr<MyPetController> PetManager::Spawn(const std::shared_ptr<MyPetData>& data) {
  // A pet that is already listed is returned with the Data it has. The argument is not used then.
  auto pet = MyPets.Find(data->InstanceID.No());
  return pet ? pet : AddPet(MyPets, data);
}

std::shared_ptr<ElfPetController> PetManager::Spawn(const std::shared_ptr<ElfPetData>& data) {
  auto elf = ElfPets.Find(data->ElfID());
  return elf ? elf : AddPet(ElfPets, data);
}

void PetManager::DespawnFieldPet(std::int32_t fieldPetNo) {
  auto pet = FieldPets.Find(fieldPetNo);
  if (!pet) return;
  // Field pets are objects on the outdoor grid and are taken down with Despawn, while ReleasePet
  // calls Release as the other kinds need.
  pet->Despawn();
  FieldPets.Remove(fieldPetNo);
}

void PetManager::DespawnMyPet(std::int64_t avatarID) { ReleasePet(MyPets, avatarID); }
void PetManager::DespawnElfPet(std::int64_t elfID) { ReleasePet(ElfPets, elfID); }
void PetManager::DespawnBrandPet(std::int32_t brandPetID) { ReleasePet(BrandPets, brandPetID); }

PetManager::Pet PetManager::Find(const InstanceID& id) const {
  switch (id.Type()) {
    case IdentifierType::FieldPet:
    case IdentifierType::PetHouse:
      return AsAnyPet(FieldPets.Find(static_cast<std::int32_t>(id.No())));
    case IdentifierType::MyPet:
      return AsAnyPet(MyPets.Find(id.No()));
    case IdentifierType::ElfPet:
      return AsAnyPet(ElfPets.Find(id.No()));
    default:
      return {};
  }
}

void PetManager::UpdateTipIcon() {
  if (!GameManager::IsTownScene()) return;
  // At home the icon points to what the player's own pets need or offer. In other towns it points
  // to a pet the player could care for.
  TipIconType kind = DataManager::Instance().IsInMyTown() ? TipIconType::Pet : TipIconType::PetCaring;
  engine::SceneObject* target = TipIconTarget();
  target ? TipIconManager::Instance().Show(kind, target) : TipIconManager::Instance().Hide(kind);
}

// Returns the model that gets the icon, or nullptr if none should. At home the player's companion
// comes first, then the first field pet in the list that offers or needs something. Elsewhere the
// first field pet without a helper is chosen, provided that the player has a care token left. For
// example, with 0 tokens a visitor gets no icon, however many pets are waiting.
engine::SceneObject* PetManager::TipIconTarget() const {
  constexpr auto kCare = Kivra::Blueprint::TokenType::PetCare;
  DataManager& game = DataManager::Instance();
  bool isAtHome = game.IsInMyTown();
  if (isAtHome) {
    auto own = MyPets.Find(game.MyAvatarID);
    if (own && (own->IsPossibleAction() || own->IsPossibleFeed())) return own->GetSceneObject();
  } else if (!game.MyAvatar || !BlueprintStorage::Instance().GetTokenByType(kCare) || Me().UpdateToken(kCare) <= 0) {
    // The tests above stop at the first one that holds, so the tokens are counted only once the
    // avatar and the token's design are known to exist.
    return nullptr;
  }
  for (const auto& [number, pet] : FieldPets) {
    bool wantsPlayer = isAtHome ? pet->IsPossibleAction() || pet->IsPossibleFeed() || pet->IsPossibleLevelUp()
                                : pet->Data->HelperId == 0;
    if (wantsPlayer) return pet->GetSceneObject();
  }
  return nullptr;
}

void PetManager::ShowSigns(bool shown) {
  // The lambda is generic because each list holds another type of controller. Pets of brands are
  // not among the lists passed to it.
  auto show = [shown](const auto& pets) {
    for (const auto& [id, pet] : pets) {
      if (!pet->Object) continue;
      for (auto& sign : {pet->Object->actionAvailableFX, pet->Object->hugryFX}) {
        // A pet may have only one of the two signs, or none, so each is checked.
        if (sign) sign->SetActive(shown);
      }
    }
  };
  show(FieldPets), show(MyPets), show(ElfPets);
}

void PetManager::OnResetWorldPosition() {
  for (const auto& [number, pet] : FieldPets) pet->ResetPhysics();
  for (const auto& [avatarID, pet] : MyPets) pet->ResetPhysics();
  for (const auto& [id, pet] : BrandPets) pet->ResetPhysics();
  for (const auto& [id, elf] : ElfPets) elf->ResetPhysics();
}

void PetManager::UnloadTown(bool) {
  // This calls the controller's own Despawn. DespawnFieldPet would remove the entry from the list
  // while the loop still walks through it.
  for (const auto& [number, pet] : FieldPets) pet->Despawn();
  FieldPets.Clear();
  ReleasePets(MyPets);
  ReleasePets(BrandPets);
  ReleasePets(ElfPets);
}

// Following a target is not enough: the elf must also have a controller in the manager's list,
// which is why this function needs PetManager.
bool ElfPetData::IsInScene() const { return IsFollowTarget() && PetManager::Instance().ElfPets.Find(ElfID()); }
