#include "game/jobs/trade/ExchangeJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase>) {
  engine::Pending("Jobs.ApplyThemeShopExchangeChange");
  co_return;
}

engine::Routine Jobs::ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase>) {
  engine::Pending("Jobs.ApplyBrandShopExchangeChangeList");
  co_return;
}
