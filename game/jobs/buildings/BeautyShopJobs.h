#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// Jobs for the beauty shop of the town.
namespace Jobs {

void SetBeautyShopData(const std::shared_ptr<Kivra::BeautyShop>& beautyShop);
void ApplyBeautyShop();
engine::Routine ApplyBeautyShopChange(Changes<Kivra::BeautyShopChangeBase> changes);

}  // namespace Jobs
