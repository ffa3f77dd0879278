/*
 * Keeps the pets in the data and the pets in the scene in step: field pets with their houses, the
 * player's own pet, a brand pet and the elves that follow someone. For field pets and the player's
 * pet, a whole list of changes is first written to the data and then shown, so the second pass
 * sees the final state. Elf changes are stored and shown one at a time. PetManager and
 * PetHouseManager own the visible side, and timers refresh the tip icons when something becomes
 * due.
 */
#include "game/jobs/PetJobs.h"

#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/pets/BrandPetData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/MovingPropData.h"
#include "game/data/town/ResidentData.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/design/Pet.h"
#include "schema/wire/Elf.h"
#include "schema/wire/FieldPet.h"
#include "schema/wire/Pet.h"

#include <algorithm>
#include <set>

namespace {

void UpdatePetTipAt(engine::DateTime time) {
  // The timer holds no pet. It refreshes the icons from whatever exists by then, so it does not
  // matter if the pet has left in the meantime.
  TimerManager::Instance().RunAt(time, [] { PetManager::Instance().UpdateTipIcon(); });
}

void UpdatePetTipAtHomeAt(engine::DateTime time) {
  if (DataManager::Instance().IsInMyTown()) UpdatePetTipAt(time);
}

// Returns a shared pointer of its own, so the pet stays alive for the caller even if it is removed
// from the collection. The result is nullptr for an unknown number.
std::shared_ptr<FieldPetData> KnownFieldPet(std::int32_t number) {
  auto* pet = DataManager::Instance().FieldPets.Find(number);
  return pet ? *pet : nullptr;
}

// Applies the changes to the data. Returns the numbers of the pets that have grown into another design.
std::set<std::int32_t> UpdateFieldPetData(const Jobs::Changes<Kivra::FieldPetChangeBase>& changes) {
  DataManager& data = DataManager::Instance();
  std::set<std::int32_t> grown;
  for (const auto& change : changes) {
    if (const auto& add = change->FieldPetChangeAdd()) {
      const auto& pet = add->NewFieldPet();
      // A pet that is already known keeps its data object, because others may hold a pointer to
      // it.
      if (pet && !KnownFieldPet(pet->FieldPetNo()))
        data.FieldPets[pet->FieldPetNo()] = std::make_shared<FieldPetData>(*pet);
    } else if (const auto& move = change->FieldPetChangeMove()) {
      if (auto pet = KnownFieldPet(move->FieldPetNo())) {
        pet->SetTownRefID(move->TownRef());
        pet->SetPosData(move->Pos(), move->Direction());
      }
    } else if (const auto& remove = change->FieldPetChangeRemove()) {
      data.FieldPets.Remove(remove->FieldPetNo());
    } else if (const auto& capacity = change->FieldPetChangeCapacity()) {
      data.Town->FieldPetCapacity = capacity->Capacity();
    } else if (const auto& care = change->FieldPetChangeCare()) {
      if (auto pet = KnownFieldPet(care->FieldPetNo())) pet->SetHelperId(care->HelperId());
    } else if (const auto& meal = change->FieldPetChangeFeedPut()) {
      if (auto pet = KnownFieldPet(meal->FieldPetNo())) pet->SetFeedPut(meal->Exp(), meal->WillFeedPutAt());
    } else if (const auto& level = change->FieldPetChangeLevel()) {
      if (auto pet = KnownFieldPet(level->FieldPetNo())) {
        // The comparison has to come before SetLevelUp(), which receives the new design. If the
        // pet has design 7 and the change says 8, its number is noted. If both are 7, only the
        // experience has changed.
        if (pet->PetRef->ID() != level->PetRef()) grown.insert(level->FieldPetNo());
        pet->SetLevelUp(level->Exp(), level->PetRef());
      }
    } else if (const auto& collect = change->FieldPetChangeItemCollect()) {
      if (auto pet = KnownFieldPet(collect->FieldPetNo())) pet->SetCollectAt(collect->WillItemCollectAt());
    } else if (const auto& skip = change->FieldPetChangeProductTimeSkip()) {
      if (auto pet = KnownFieldPet(skip->FieldPetNo())) pet->SetProductFinish(skip->WillProductTimeSkipAt());
    }
  }
  return grown;
}

void ShowMovedFieldPet(const Kivra::FieldPetChangeMove& move) {
  // The data already holds the new place. A pet that was removed later in the same list is no
  // longer found, and its move is not shown.
  auto data = KnownFieldPet(move.FieldPetNo());
  if (!data) return;
  PetManager& pets = PetManager::Instance();
  PetHouseManager& houses = PetHouseManager::Instance();
  std::int32_t number = move.FieldPetNo();
  TownObjects::Place place{data->TownRefID, data->GrPos ? ToGridPos(*data->GrPos) : GridPos(), move.Direction()};
  // The house and the pet follow the move separately, each with its own way to appear or
  // disappear. The callbacks refer to local variables, so they must not be kept after this
  // function returns.
  TownObjects::FollowMove(
      houses.Ctrls.Find(number), place, [&] { return houses.Spawn(data->PetHouseData); },
      [&] { houses.Despawn(number); });
  TownObjects::FollowMove(
      pets.FieldPets.Find(number), place, [&] { return pets.Spawn(data); }, [&] { pets.DespawnFieldPet(number); });
  // Looks the pet up again, because the step before may have spawned or despawned it.
  if (auto pet = pets.FieldPets.Find(number)) pet->ShowPetSign(true);
}

void ShowFieldPetChanges(const Jobs::Changes<Kivra::FieldPetChangeBase>& changes, const std::set<std::int32_t>& grown,
                         std::int32_t foodRefID) {
  DataManager& data = DataManager::Instance();
  PetManager& pets = PetManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->FieldPetChangeAdd()) {
      if (!add->NewFieldPet()) continue;
      auto pet = TownObjects::Shown(data.FieldPets, add->NewFieldPet()->FieldPetNo());
      // Skips a pet that is not to be shown or is already in the scene. Without the second test, a
      // repeated change would spawn it twice.
      if (!pet || pets.FieldPets.Find(add->NewFieldPet()->FieldPetNo())) continue;
      PetHouseManager::Instance().Spawn(pet->PetHouseData);
      pets.Spawn(pet);
    } else if (const auto& move = change->FieldPetChangeMove()) {
      ShowMovedFieldPet(*move);
    } else if (const auto& remove = change->FieldPetChangeRemove()) {
      pets.DespawnFieldPet(remove->FieldPetNo());
      PetHouseManager::Instance().Despawn(remove->FieldPetNo());
      // Also drops the data about a move in progress, which would otherwise refer to a pet that no
      // longer exists.
      data.GameSession->MovingProps->RemoveMovingData({IdentifierType::FieldPet, remove->FieldPetNo()});
    } else if (change->FieldPetChangeCapacity()) {
      // The capacity has been stored with the data and has nothing to show in the scene.
      continue;
    } else if (const auto& care = change->FieldPetChangeCare()) {
      if (auto pet = pets.FieldPets.Find(care->FieldPetNo())) pet->ChangeFieldPetState();
    } else if (const auto& meal = change->FieldPetChangeFeedPut()) {
      if (auto pet = pets.FieldPets.Find(meal->FieldPetNo()); pet && pet->Object) pet->Object->SetStateEat(foodRefID);
    } else if (const auto& level = change->FieldPetChangeLevel()) {
      auto pet = pets.FieldPets.Find(level->FieldPetNo());
      // A new object is needed only if the design has changed. `grown` was collected in the first
      // pass, since the old design can no longer be read from the data here.
      if (pet && grown.contains(level->FieldPetNo())) pet->ChangePetObject();
    } else if (const auto& collect = change->FieldPetChangeItemCollect()) {
      if (TownObjects::Shown(data.FieldPets, collect->FieldPetNo())) UpdatePetTipAt(collect->WillItemCollectAt());
    } else if (const auto& skip = change->FieldPetChangeProductTimeSkip()) {
      auto pet = pets.FieldPets.Find(skip->FieldPetNo());
      // The controller can exist without its object. In that case neither the animation nor the
      // timer is started.
      if (!pet || !pet->Object) continue;
      pet->Object->SetStateProductTimeSkip();
      UpdatePetTipAt(skip->WillProductTimeSkipAt());
    }
  }
  // One refresh after the loop covers what is due now. The timers above cover what becomes due
  // later.
  pets.UpdateTipIcon();
}

void UpdateMyPetData(const Jobs::Changes<Kivra::MyPetChangeBase>& changes) {
  DataManager& data = DataManager::Instance();
  auto take = [&data](const std::shared_ptr<Kivra::MyPet>& pet) {
    data.NewMyPet(pet);
    // The resident's record also names the pet, with 0 for none. It is changed only if the town on
    // display belongs to the player, or another resident would get the player's pet.
    if (data.Resident && data.Resident->ID == data.MyAvatarID) data.Resident->PetRef = pet ? pet->PetRef() : 0;
  };
  for (const auto& change : changes) {
    if (const auto& add = change->MyPetChangeAdd()) {
      take(add->MyPet());
    } else if (change->MyPetChangeRemove()) {
      take(nullptr);
    } else if (!data.MyPet) {
      // The changes below alter an existing pet. Adding and removing are tested first, because
      // they also work without one.
      continue;
    } else if (const auto& collect = change->MyPetChangeItemCollect()) {
      data.MyPet->SetCollectAt(collect->WillItemCollectAt());
    } else if (const auto& skip = change->MyPetChangeProductTimeSkip()) {
      data.MyPet->SetProductFinish(skip->WillProductTimeSkipAt());
    } else if (const auto& level = change->MyPetChangeLevel()) {
      data.MyPet->SetLevelUp(level->Exp(), level->PetRef());
    } else if (const auto& meal = change->MyPetChangeFeedPut()) {
      data.MyPet->SetFeedPut(meal->Exp(), meal->WillFeedPutAt());
    }
  }
}

// Returns false if there was nothing to show.
bool ShowMyPetChange(const Kivra::MyPetChangeBase& change, std::int32_t foodRefID) {
  DataManager& data = DataManager::Instance();
  PetManager& pets = PetManager::Instance();
  auto objectOf = [&pets](std::int64_t avatarID) {
    auto pet = pets.MyPets.Find(avatarID);
    return pet ? pet->Object.Get() : nullptr;
  };
  if (change.MyPetChangeAdd() || change.MyPetChangeRemove()) {
    // Adding despawns as well, so a former pet does not stay beside the new one.
    pets.DespawnMyPet(data.MyAvatarID);
    // Spawns the pet from the data, not from the change. If the list adds a pet and then removes
    // it, MyPet is nullptr by now and nothing appears.
    if (change.MyPetChangeAdd() && data.MyPet) pets.Spawn(data.MyPet);
    return true;
  }
  if (!data.MyPet) return false;
  if (const auto& collect = change.MyPetChangeItemCollect()) {
    UpdatePetTipAt(collect->WillItemCollectAt());
    return true;
  }
  if (const auto& skip = change.MyPetChangeProductTimeSkip()) {
    UpdatePetTipAt(skip->WillProductTimeSkipAt());
    MyPetObject* pet = objectOf(data.MyAvatarID);
    if (pet) pet->SetStateProductTimeSkip();
    // The timer is planned in either case, but without a visible object there is no reason to
    // refresh the icons now.
    return pet != nullptr;
  }
  // What is left is feeding or a new level. A level has nothing to show here, so `fed` stays
  // nullptr and the result is false.
  MyPetObject* fed = change.MyPetChangeFeedPut() && data.Resident ? objectOf(data.Resident->ID) : nullptr;
  if (fed) fed->SetStateEat(foodRefID);
  return fed != nullptr;
}

std::shared_ptr<ElfPetData> KnownElf(std::int64_t id) {
  auto* elf = Me().ElfPetDic.Find(id);
  return elf ? *elf : nullptr;
}

std::shared_ptr<ElfPetData> ElfFollowing(ElfPetFollowTarget target, std::int64_t masterID) {
  // Elves are looked up through the player, so before the player's data exists there is none to
  // find.
  const auto& player = DataManager::Instance().MyAvatar;
  return player ? player->GetElfPetByFollowTarget(target, masterID) : nullptr;
}

// Returns the elf that this part of a change is about. nullptr if the part is missing or the elf is unknown.
template <class Change>
std::shared_ptr<ElfPetData> ElfChangedBy(const std::shared_ptr<Change>& change) {
  return change ? KnownElf(change->Id()) : nullptr;
}

void ChangeElf(const Kivra::ElfChangeBase& change) {
  DataManager& data = DataManager::Instance();
  PetManager& pets = PetManager::Instance();
  // These are separate tests, not a chain, so one change may carry several parts. Adding comes
  // first, so that later parts find the new elf. Removing comes next, so that later parts ignore
  // an elf that has gone.
  if (const auto& add = change.ElfChangeAdd(); add && add->Elf() && !KnownElf(add->Elf()->Id())) {
    Me().ElfPetDic[add->Elf()->Id()] = std::make_shared<ElfPetData>(add->Elf());
  }
  if (const auto& remove = change.ElfChangeRemove()) {
    Me().ElfPetDic.Remove(remove->Id());
    pets.DespawnElfPet(remove->Id());
  }
  if (auto elf = ElfChangedBy(change.ElfChangeLevel())) {
    elf->SetLevel(change.ElfChangeLevel()->Level(), change.ElfChangeLevel()->Exp());
    elf->ChangedAt.Touch();
  }
  if (auto elf = ElfChangedBy(change.ElfChangeSeekAt())) {
    elf->SetCollectAt(change.ElfChangeSeekAt()->NextSeekAt());
    UpdatePetTipAtHomeAt(elf->NextSeekAt());
  }
  if (auto elf = ElfChangedBy(change.ElfChangeFeedPut())) {
    // The change brings only the next feeding time, so the present experience is passed back in
    // unchanged.
    elf->SetFeedPut(elf->Exp(), change.ElfChangeFeedPut()->NextFeedPutAt());
    UpdatePetTipAtHomeAt(elf->NextFeedPutAt());
  }
  if (auto elf = ElfChangedBy(change.ElfChangeFollow())) {
    // The data has to change first, because IsFollowTarget() is asked afterwards to decide whether
    // the elf appears.
    elf->SetFollow(change.ElfChangeFollow()->FollowLead(), change.ElfChangeFollow()->MasterId());
    if (data.IsInMyTown()) {
      // Takes the elf away from its former leader before it may appear beside the new one. In
      // other towns only the data changes.
      pets.DespawnElfPet(elf->ElfID());
      if (elf->IsFollowTarget()) pets.Spawn(elf);
    }
    elf->ChangedAt.Touch();
  }
  if (auto elf = ElfChangedBy(change.ElfChangeSkillEffect())) {
    elf->SetSkillEffects(change.ElfChangeSkillEffect()->SkillEffectList());
  }
}

}  // namespace

void Jobs::SetFieldPetData(const std::shared_ptr<Kivra::FieldPetInfo>& fieldPetInfo) {
  DataManager& data = DataManager::Instance();
  // Without information the capacity is 0, and the field pets that are already known stay in the
  // collection.
  data.Town->FieldPetCapacity = fieldPetInfo ? fieldPetInfo->Capacity() : 0;
  if (!fieldPetInfo) return;
  for (const auto& pet : fieldPetInfo->FieldPetList()) {
    // The index operator creates an empty entry for a new number, and the next line fills it. An
    // entry that already has a pet is left as it is, so calling this again does not replace
    // objects in use.
    auto& known = data.FieldPets[pet->FieldPetNo()];
    if (!known) known = std::make_shared<FieldPetData>(*pet);
  }
}

void Jobs::ApplyFieldPet() {
  bool hasPets = false;
  TownObjects::ForEachShown(DataManager::Instance().FieldPets, [&](const std::shared_ptr<FieldPetData>& pet) {
    PetHouseManager::Instance().Spawn(pet->PetHouseData);
    PetManager::Instance().Spawn(pet);
    hasPets = true;
  });
  // Refreshes the icons once after the loop, and not at all if no pet was spawned.
  if (hasPets) PetManager::Instance().UpdateTipIcon();
}

void Jobs::SpawnBrandPet() {
  constexpr std::int32_t kZovovu = 1;
  const DataManager& data = DataManager::Instance();
  // Being at home is not enough: the town shown must also be the default one, so the brand pet
  // stays out of the player's other towns.
  bool isAtHome = data.IsInMyTown() && data.Town->TownRefID == GameConfig::Contents::TownRefID_Default;
  if (isAtHome && !Me().IsNewcomer()) {
    PetManager::Instance().Spawn(std::make_shared<BrandPetData>(kZovovu));
  }
}

engine::Routine Jobs::SpawnMyPet() {
  auto pet = DataManager::Instance().MyPet;
  if (!pet) co_return;
  PetManager::Instance().Spawn(pet);
  // One timer for the earlier of the two times. With 10:05 and 10:20 it runs at 10:05.
  // ShowMyPetChange() plans further ones when new times arrive.
  UpdatePetTipAtHomeAt(std::min(pet->WillProductTimeSkipAt, pet->WillItemCollectAt));
}

engine::Routine Jobs::TrySpawnElfPet(ElfPetFollowTarget target, std::int64_t masterID) {
  auto elf = ElfFollowing(target, masterID);
  if (!elf) co_return;
  PetManager::Instance().Spawn(elf);
  UpdatePetTipAtHomeAt(elf->NextSeekAt());
}

engine::Routine Jobs::TryDespawnElfPet(ElfPetFollowTarget target, std::int64_t masterID) {
  // The elf is found by whom it follows at this moment. This has to run before the elf gets
  // another leader, or the search no longer finds it.
  if (auto elf = ElfFollowing(target, masterID)) {
    PetManager::Instance().DespawnElfPet(elf->ElfID());
  }
  co_return;
}

engine::Routine Jobs::ApplyFieldPetChange(Changes<Kivra::FieldPetChangeBase> changes, std::int32_t foodRefID) {
  // The inner call is evaluated first, so the data is complete before anything is shown. Its
  // result tells the second pass which pets need a new object.
  ShowFieldPetChanges(changes, UpdateFieldPetData(changes), foodRefID);
  co_return;
}

engine::Routine Jobs::ApplyMyPetChange(Changes<Kivra::MyPetChangeBase> changes, std::int32_t foodRefID) {
  UpdateMyPetData(changes);
  bool isShown = false;
  // `|=` does not stop at the first true, so ShowMyPetChange() runs for each change. With `||` and
  // `isShown` on the left, later changes would be left out.
  for (const auto& change : changes) isShown |= ShowMyPetChange(*change, foodRefID);
  if (isShown) PetManager::Instance().UpdateTipIcon();
  co_return;
}

// Applies to the pet of the resident whose town is on display. It builds its own MyPetData from
// the resident's ID and leaves the player's MyPet alone. Changes other than adding and removing
// are ignored.
engine::Routine Jobs::ApplyMyPetNotiChange(Changes<Kivra::MyPetChangeBase> changes) {
  auto resident = DataManager::Instance().Resident;
  if (!resident) co_return;
  PetManager& pets = PetManager::Instance();
  bool isShown = false;
  for (const auto& change : changes) {
    if (!change->MyPetChangeAdd() && !change->MyPetChangeRemove()) continue;
    auto pet = change->MyPetChangeAdd() ? change->MyPetChangeAdd()->MyPet() : nullptr;
    // Runs for both kinds of change, so a replaced pet is gone before its successor is spawned.
    pets.DespawnMyPet(resident->ID);
    if (pet) pets.Spawn(std::make_shared<MyPetData>(resident->ID, pet));
    resident->PetRef = pet ? pet->PetRef() : 0;
    isShown = true;
  }
  if (isShown) pets.UpdateTipIcon();
}

engine::Routine Jobs::ApplyPetItemChange(Changes<Kivra::PetItemChangeBase> changes) {
  auto& bag = Me().PetItemList;
  for (const auto& change : changes) {
    if (const auto& add = change->PetItemChangeAdd()) {
      const auto& item = add->PetItem();
      // An item number that is already in the bag keeps its object, so receiving the same change
      // twice has no further effect.
      if (item && !bag.Find(item->PetItemNo())) bag[item->PetItemNo()] = std::make_shared<PetItemData>(item);
    } else if (const auto& remove = change->PetItemChangeRemove()) {
      bag.Remove(remove->PetItemNo());
    }
  }
  co_return;
}

engine::Routine Jobs::ApplyElfChange(Changes<Kivra::ElfChangeBase> changes) {
  // ChangeElf() uses Me() without a test of its own and relies on this one.
  if (!DataManager::Instance().MyAvatar) co_return;
  for (const auto& change : changes) ChangeElf(*change);
}
