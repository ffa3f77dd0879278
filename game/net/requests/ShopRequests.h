#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>
#include <vector>

// Shops, exchanges and treasure boxes. (The beginning of it.)
namespace NetworkHelper {

// Buy goods that are missing with crystals: for the silo, and for the barn.
Context SendSiloMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal);
Context SendBarnMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal);

}  // namespace NetworkHelper
