#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the player's level as a patron (VIP), and for the exchange shops.
namespace Jobs {

engine::Routine ApplyVipDataSync(std::shared_ptr<Kivra::EquityChangeBase> equity);
// These do nothing: the servers report what other players have exchanged, but it is shown nowhere.
engine::Routine ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase>);
engine::Routine ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase>);

}  // namespace Jobs
