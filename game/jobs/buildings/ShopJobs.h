#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the shops of the town.
namespace Jobs {

void SetShopData(const std::vector<std::shared_ptr<Kivra::Shop>>& shopList);
void ApplyShop();
engine::Routine ApplyShopChange(Changes<Kivra::ShopChangeBase> changes);
// Called when a shop has new goods.
engine::Routine ApplyShopDisplayItems(std::int32_t shopNo, std::vector<std::shared_ptr<Kivra::ShopItem>> items,
                                      engine::DateTime expireAt);

}  // namespace Jobs
