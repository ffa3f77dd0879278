#include "game/jobs/trade/ExchangeJobs.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/VipData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "schema/wire/BrandShop.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/ThemeShop.h"

namespace Jobs {

engine::Routine ApplyVipDataSync(std::shared_ptr<Kivra::EquityChangeBase> equity) {
  DataManager::Instance().MyAvatar->VipData->SetEquityChangeBase(equity);
  if (WidgetManager::Instance().Find("Interstellar/InterstellarWidget"))
    engine::Pending("InterstellarWidget.UpdateView");
  if (auto* hud = MainHUDWidget::Find()) hud->SetVipType(equity->EquityID() != -1);
  co_return;
}

engine::Routine ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase>) { co_return; }

engine::Routine ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase>) { co_return; }

}  // namespace Jobs
