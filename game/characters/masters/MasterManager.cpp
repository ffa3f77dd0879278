/*
 * Keeps the characters of the workers in step with their records and with where the player is.
 * Spawn and each arrival in a town go through ApplySpawnLoc, which creates, shows or hides the
 * character and then applies its waiting work, starts its random walk and calls its elf.
 * WorkActionChange passes a change on at once if the character is active, or else stores it in
 * delayedWorkActionChange for CatchUpOnWork. Despawn removes all of this for one worker and gives
 * the character back to the pool.
 */
#include "game/characters/masters/MasterManager.h"

#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/PathSeeker.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/masters/Master.h"
#include "game/characters/masters/MasterAi.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/pools/ObjectPoolManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/npc/EventParameters.h"
#include "game/npc/dialog/Talk.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/wire/Master.h"

static constexpr std::string_view kMasterPool = "master";

// Shows the elf that follows this worker. The elf may have been created before the worker's character, and hidden until
// now.
static void CallElfOf(std::int64_t masterId) {
  for (const auto& [id, elf] : PetManager::Instance().ElfPets) {
    if (elf->Data->IsFollowTarget(ElfPetFollowTarget::Master, masterId)) elf->AttachToCharacter();
  }
}

// Both handlers capture this manager, so it must live as long as the subscriptions do.
MasterManager::MasterManager() {
  WorldEventManager& events = WorldEventManager::Instance();
  auto rest = [this] {
    for (const auto& [id, entry] : Masters) {
      if (entry.Character) entry.Character->ChangeState(std::make_shared<CharacterStateIdle>());
    }
  };
  auto comeAndGo = [this](const WorldEventManager::Event& event) {
    auto args = EventParameters::ValueAt<std::shared_ptr<SceneChangedEventArgs>>(*event, 0);
    if (!args || args->sceneType != SceneType::Town) return;
    // ApplySpawnLoc sets the entry of this same id while the loop is running. That replaces an
    // entry and must not add or remove one.
    for (const auto& [id, entry] : Masters) ApplySpawnLoc(entry.Data);
  };
  events.OnSceneBeforeChangingAsObservable().Subscribe(rest).ForTheProcess();
  events.OnScenePrepareAsObservable().Subscribe(comeAndGo).ForTheProcess();
}

void MasterManager::Spawn(const std::shared_ptr<MasterInfo>& masterInfo) {
  if (masterInfo) ApplySpawnLoc(masterInfo);
}

void MasterManager::ApplySpawnLoc(const std::shared_ptr<MasterInfo>& masterInfo) {
  std::int64_t masterId = masterInfo->MasterID();
  // The two flags have opposite meanings, so different values mean the same place. With the player
  // outdoors (true) and the worker not indoors (false), the worker is here; with true and true it
  // is not.
  bool isHere = DataManager::Instance().IsOutdoor() != masterInfo->SpawnLoc->indoor;
  Master* master = FindMaster(masterId);
  if (master) {
    master->SetData(masterInfo);
    master->object->SetActive(isHere);
  } else if (isHere) {
    master = CreateMaster(masterInfo);
  }
  // A worker that is elsewhere and has no character yet gets an entry with nullptr, and the
  // character is created when both are in the same place. The entry must be stored before
  // CallElfOf, because the elf finds its leader through FindMaster.
  Masters.Set(masterId, {masterInfo, master});
  if (!isHere) return;
  CatchUpOnWork(*master);
  master->GetComponent<MasterAi>()->StartRandomWalk();
  CallElfOf(masterId);
}

// Takes a body from the pool or builds a new one if the pool gives none. A body from the pool may
// already have its components, so each is looked up first and added only if it is absent.
Master* MasterManager::CreateMaster(const std::shared_ptr<MasterInfo>& masterInfo) {
  using GOHelper::GetOrAddComponent;
  engine::SceneObject* body = ResourceHelper::LoadPool(E_POOL_TYPE::CharacterPart, kMasterPool);
  if (!body) body = engine::SceneObject::New("master character");
  auto* master = GetOrAddComponent<Master>(body);
  GetOrAddComponent<Identity>(body)->Set(InstanceID{IdentifierType::Master, masterInfo->MasterID(), 0}, 0);
  GetOrAddComponent<Talk>(body);
  GetOrAddComponent<CharacterWidgetHolder>(body);
  GetOrAddComponent<CharacterShadow>(body)->InitShadow();
  GetOrAddComponent<engine::PathSeeker>(body);
  GetOrAddComponent<engine::FunnelModifier>(body);
  GetOrAddComponent<TraitCoroutineQ>(body);
  GetOrAddComponent<MasterAi>(body);
  body->SetParent(GameManager::Scene->CharacterGroup.Get(), false);
  body->SetActive(true);

  // The record has to be set first: UpdatePositionFromSpawnLoc writes the work house into it, and
  // ApplyOutfit reads the looks from it. The position is read after that, so it is the one of the
  // work house, or the stored one if the town has none.
  master->SetData(masterInfo);
  // An invalid InteriorID means that the player is outdoors. IsActive later compares this flag
  // with where the player is.
  master->isOutdoor = DataManager::Instance().GetWorldScene().InteriorID == InstanceID::InvalidID;
  master->moveType = CharacterBase::MoveType::Undefined;
  master->UpdatePositionFromSpawnLoc();
  const LocalPosition& place = masterInfo->Position;
  master->SetPosition({place.x, place.y});
  master->SetHeight(place.height);
  master->SetAngle(place.angle);
  master->ForceUpdatePhysics();
  master->ChangeState(std::make_shared<CharacterStateIdle>(), true);
  master->ApplyOutfit();
  return master;
}

void MasterManager::CatchUpOnWork(Master& master) {
  // Taking the entry out of the map makes sure that the change is applied once, not at every
  // return to the town.
  auto missed = delayedWorkActionChange.extract(master.Data->MasterID());
  if (!missed) return;
  const MasterWorkActionChangeArgs& args = missed.mapped();
  // Only the last change is stored, so the character has missed the one that would have sent it to the workplace.
  auto workplace = MasterData::FindCtrl(args.workKind, args.id);
  // OnWorkActionChange leaves a character that counts as arrived where it is for Make, so it is
  // put at the workplace here. The other actions move it themselves.
  if (workplace && args.actionType == MasterWorkActionChangeArgs::ActionType::Make) {
    master.SetMaster2WorkTargetPostion(args.workKind, *workplace);
  }
  master.OnWorkActionChange(args);
}

void MasterManager::Despawn(const MasterInfo& data) { Despawn(data.MasterID()); }

// Takes the id by value, because UnloadTown passes it from the very entry that is removed here.
// The entry and the stored change go even if the worker never had a character.
void MasterManager::Despawn(std::int64_t masterId) {
  if (Master* master = FindMaster(masterId)) {
    master->OnFreeResource();
    master->SetData(nullptr);
    ResourceHelper::FreePool(E_POOL_TYPE::CharacterPart, kMasterPool, master->object);
  }
  Masters.Remove(masterId);
  delayedWorkActionChange.erase(masterId);
}

void MasterManager::TakeOverData() {
  for (const auto& [id, entry] : Masters) {
    auto data = Me().MasterData->Find(id);
    if (!data) continue;  // the server sends a notice when a worker leaves
    // The character and the entry each hold their own pointer to the record, so both must be
    // replaced.
    if (entry.Character) entry.Character->SetData(data);
    Masters.Set(id, {data, entry.Character});
  }
}

// Callers must expect nullptr, as a worker can be listed without having a character.
Master* MasterManager::FindMaster(std::int64_t masterId) const { return Masters.Find(masterId).Character.Get(); }

bool MasterManager::IsActive(std::int64_t masterId) const {
  Master* master = FindMaster(masterId);
  return master && master->isOutdoor == DataManager::Instance().IsOutdoor();
}

void MasterManager::WorkActionChange(const MasterWorkActionChangeArgs& args) {
  // Keeps the change until the player is outdoors, because indoors neither the ground nor a path can be found for the
  // worker.
  if (IsActive(args.instanceID.No())) return FindMaster(args.instanceID)->OnWorkActionChange(args);
  // A newer change replaces the stored one: after MoveTo and then Make, only Make is left.
  delayedWorkActionChange.insert_or_assign(args.instanceID.No(), args);
}

void MasterManager::UpdateAllMastersWorkPos() {
  for (const auto& [id, entry] : Masters) {
    const auto& work = entry.Data->WorkInfo();
    // The IsActive test also protects a stored change. Without it, the MoveTo below would be
    // stored over a Make that still waits for the player.
    if (!work || !IsActive(id) || !MasterData::FindCtrl(work->WorkKind(), work->LastPosId())) continue;
    WorkActionChange({id, MasterWorkActionChangeArgs::ActionType::MoveTo, work->WorkKind(), work->LastPosId()});
  }
}

void MasterManager::ApplyQualitySetting() {
  for (const auto& [id, entry] : Masters) {
    if (entry.Character) entry.Character->GetComponent<CharacterShadow>()->InitShadow();
  }
}

void MasterManager::UnloadTown(bool) {
  while (Masters.Count() > 0) Despawn(Masters[0].first);
  // WorkActionChange also stores changes for ids that are not in Masters. Despawn has not removed
  // those, and they must not reach the next town.
  delayedWorkActionChange.clear();
}
