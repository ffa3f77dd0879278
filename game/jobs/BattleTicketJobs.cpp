#include "game/jobs/BattleTicketJobs.h"

#include "engine/platform/Log.h"
#include "engine/scene/Scene.h"
#include "game/core/AdjustUtilities.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/ui/framework/WidgetManager.h"

engine::Routine Jobs::ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info) {
  if (info) DataManager::Instance().BattleTicketData->UpdateData(*info);
  co_return;
}

engine::Routine Jobs::ApplyBattleTicketGotListChange(std::vector<std::int32_t> normalPrizes,
                                                     std::vector<std::int32_t> advancedPrizes) {
  DataManager::Instance().BattleTicketData->UpdateGotList(std::move(normalPrizes), std::move(advancedPrizes));
  co_return;
}

engine::Routine Jobs::ApplyBattleTicketPurchaseChange(bool isPassPurchase) {
  auto isOpen = [](std::string_view widgetID) { return WidgetManager::Instance().IsActive(widgetID); };
  if (isPassPurchase) {
    AdjustUtilities::VipPassPurchase();
    NetworkHelper::SendGetBattleTicketInfoReq()->OnSuccess([isOpen] {
      if (isOpen("NewAllShop Widget")) engine::Pending("BattleTicketWidget.UpdateRewardPanel");
    });
  }
  if (engine::Scenes::Find("NewLoginEventWidget")) engine::Pending("LoginEventWidget.UpdateRouletteCoins");
  if (isOpen("ShopRouletteCoinDesc Widget")) engine::Pending("ShopRouletteCoinDescWidget.Refresh");
  if (isOpen("ElPayDescWidget")) engine::Pending("ElPayDescWidget.Refresh");
  co_return;
}
