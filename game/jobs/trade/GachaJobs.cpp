#include "game/jobs/trade/GachaJobs.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shop/GachaController.h"
#include "schema/wire/Gacha.h"

namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes) {
  DataManager::Instance().MyAvatar->GachaList = GachaController::NewMyGachaList(changes);
  co_return;
}

engine::Routine ApplyGachaNewPickList(std::int32_t /*cardID*/, std::int32_t /*count*/,
                                      std::vector<std::int32_t> /*contents*/) {
  engine::Pending("Jobs.ApplyGachaNewPickList");
  co_return;
}

engine::Routine ApplyGachaViewChange() {
  co_yield engine::WaitForSeconds(2);
  co_yield ApplyDiscount();
  if (WidgetManager::Instance().Find("Gacha/GachaPerviewWidget")) engine::Pending("GachaPerviewWidget.UpdateRes");
}

engine::Routine ApplyDiscount() {
  if (WidgetManager::Instance().Find("Gacha/GachaNewPickWidget")) engine::Pending("GachaNewPickWidget.SetPrice");
  if (WidgetManager::Instance().Find("Gacha/GachaWidget")) engine::Pending("GachaWidget.UpdateView");
  co_return;
}

}  // namespace Jobs
