#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// The player's standing as a patron.
namespace Jobs {

engine::Routine ApplyVipDataSync(std::shared_ptr<Kivra::EquityChangeBase> equity);
// What others have exchanged is told, and shown nowhere.
engine::Routine ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase>);
engine::Routine ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase>);

}  // namespace Jobs
