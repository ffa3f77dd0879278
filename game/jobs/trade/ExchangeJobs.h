#pragma once

#include "game/jobs/Changes.h"

// The exchanges of the theme shops. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyThemeShopExchangeChange(Changes<Kivra::ThemeShopExchangeChangeBase> changes);
engine::Routine ApplyBrandShopExchangeChangeList(Changes<Kivra::BrandThemeShopExchangeChangeBase> changes);

}  // namespace Jobs
