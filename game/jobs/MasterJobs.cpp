/*
 * Puts hired workers into the town and takes them out through MasterManager, and lets the pet jobs
 * do the same for their elves. Whether a worker is shown depends on the work status and on the
 * bag: someone who has stopped but still has goods stays, waiting at the last workplace. Spawning
 * comes first, then the action change that gives the worker a place.
 */
#include "game/jobs/MasterJobs.h"

#include "game/characters/masters/MasterManager.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/PetJobs.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

namespace {

void PutMasterAt(const MasterInfo& master, MasterWorkActionChangeArgs::ActionType action, std::int64_t workplace) {
  MasterManager::Instance().WorkActionChange({master.MasterID(), action, master.WorkInfo()->WorkKind(), workplace});
}

void LetMasterWait(const MasterInfo& master) {
  PutMasterAt(master, MasterWorkActionChangeArgs::ActionType::WaitCollect, master.WorkInfo()->LastPosId());
}

// The fold stops at the first type that matches. A null `ack` matches none, because dynamic_cast
// turns nullptr into nullptr.
template <class... Answers>
bool IsAnswerAmong(const engine::thrift::Record* ack) {
  return (dynamic_cast<const Answers*>(ack) || ...);
}

}  // namespace

engine::Routine Jobs::SpawnActiveMasters() {
  // This is a copy, so the loop stays valid if the list changes while the routine is suspended at
  // a co_yield.
  const MasterData::Masters masters = Me().MasterData->List;
  for (const auto& master : masters) {
    if (master->IsWorking()) {
      auto places = master->GetManPosNoList(true);
      // Without a workplace there is no position for SetPos, and front() must not be called on an
      // empty list.
      if (places.empty()) continue;
      co_yield SpawnActiveMaster(master);
      PutMasterAt(*master, MasterWorkActionChangeArgs::ActionType::SetPos, places.front());
    } else if (!master->WorkBag().empty() &&
               MasterData::FindCtrl(master->WorkInfo()->WorkKind(), master->WorkInfo()->LastPosId())) {
      co_yield SpawnActiveMaster(master);
      LetMasterWait(*master);
    }
  }
}

engine::Routine Jobs::SpawnActiveMaster(std::shared_ptr<MasterInfo> master) {
  MasterManager::Instance().Spawn(master);
  co_yield TrySpawnElfPet(ElfPetFollowTarget::Master, master->MasterID());
}

engine::Routine Jobs::DespawnActiveMaster(std::shared_ptr<MasterInfo> master) {
  if (!master) co_return;
  MasterManager::Instance().Despawn(*master);
  co_yield TryDespawnElfPet(ElfPetFollowTarget::Master, master->MasterID());
}

// Expects a worker, unlike DespawnActiveMaster(), which accepts nullptr.
engine::Routine Jobs::TryDespawnActiveMaster(std::shared_ptr<MasterInfo> master) {
  if (master->IsWorking()) co_return;
  if (master->WorkBag().empty()) {
    co_yield DespawnActiveMaster(master);
  } else {
    LetMasterWait(*master);
  }
}

engine::Routine Jobs::ApplyMasterReadyWorkFlagChange(std::int64_t masterId, bool workFlag) {
  co_yield ApplyMasterReadyWorkFlagChange(Me().MasterData->Find(masterId), workFlag);
}

engine::Routine Jobs::ApplyMasterReadyWorkFlagChange(std::shared_ptr<MasterInfo> master, bool workFlag) {
  if (!master) co_return;
  master->Data->SetReadyForWork(workFlag);
  // Hired workers outside the work house do not work, and the server does not report that separately.
  if (!workFlag && master->IsWorking()) master->WorkInfo()->SetWorkStatus(Kivra::WorkStatus::Stop);
  // The data is complete and announced before the co_yield, so listeners do not depend on when the
  // despawning ends.
  master->ChangedAt.Touch();
  Me().MasterData->ListChangedAt.Touch();
  co_yield DespawnActiveMaster(master);
}

engine::Routine Jobs::JudgmentMasterWorkAndVistNum() {
  constexpr std::size_t kMostWithSprings = 30;
  const DataManager& data = DataManager::Instance();
  if (!data.MyAvatar) co_return;
  std::size_t working = Me().MasterData ? Me().MasterData->FindAllWorkMasters().size() : 0;
  // The limit is inclusive: 12 workers and 18 peers make 30 and keep the springs on, one more
  // turns them off. Without MasterData, the peers alone count.
  GameManager::IsEnableSprinAll = working + data.PeerLocations.size() <= kMostWithSprings;
}

// The result is true for nullptr and for record types that are not listed, so a new kind of order
// has to be added here.
bool Jobs::IsMasterAllient(const engine::thrift::Record* ack) {
  return !IsAnswerAmong<Kivra::MasterReadyWorkFlagAck, Kivra::MasterFeedAck, Kivra::MasterChooseWorkTargetAck,
                        Kivra::MasterSendToWorkAck, Kivra::MasterStopWorkAck, Kivra::MasterCollectAck,
                        Kivra::MasterSetAutoFoodAck, Kivra::MasterSetAutoEatAck, Kivra::MasterWorkSlotDilatationAck>(
      ack);
}
