/*
 * Keeps the shared BattleTicketData in step with the server. Two jobs write an answer's contents
 * into it, and the third asks for new data once the advanced pass has been bought.
 */
#include "game/jobs/BattleTicketJobs.h"

#include "game/core/AdjustUtilities.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/BattleTicketRequests.h"

engine::Routine Jobs::ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info) {
  // The login passes on the bag's info unchecked, so it may be nullptr here. The data then stays
  // as it was.
  if (info) DataManager::Instance().BattleTicketData->UpdateData(*info);
  co_return;
}

engine::Routine Jobs::ApplyBattleTicketGotListChange(std::vector<std::int32_t> normalPrizes,
                                                     std::vector<std::int32_t> advancedPrizes) {
  DataManager::Instance().BattleTicketData->UpdateGotList(std::move(normalPrizes), std::move(advancedPrizes));
  co_return;
}

engine::Routine Jobs::ApplyBattleTicketPurchaseChange(bool isPassPurchase) {
  if (isPassPurchase) {
    AdjustUtilities::VipPassPurchase();
    NetworkHelper::SendGetBattleTicketInfoReq();
  }
  co_return;
}
