#include "game/jobs/BattleTicketJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"

engine::Routine Jobs::ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info) {
  if (info) DataManager::Instance().BattleTicketData->UpdateData(*info);
  co_return;
}
