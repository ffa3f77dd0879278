/*
 * Stores the player's VIP change, signals it and raises the flag for news on the HUD. The exchange
 * jobs accept their changes and finish at once.
 */
#include "game/jobs/trade/ExchangeJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/VipData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/BrandShop.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/ThemeShop.h"

namespace Jobs {

engine::Routine ApplyVipDataSync(std::shared_ptr<Kivra::EquityChangeBase> equity) {
  VipData& vip = *Me().VipData;
  vip.SetEquityChangeBase(equity);
  // Touched after the new data is stored, so that whoever reacts to it reads the new values.
  vip.ChangedAt.Touch();
  HudNews::Vip = true;
  co_return;
}

engine::Routine ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase>) { co_return; }

engine::Routine ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase>) { co_return; }

}  // namespace Jobs
