#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// Jobs for the craft shop, which towns do not have yet.
namespace Jobs {

inline void ApplyCraftShop() {}
engine::Routine ApplyCraftShopChange(Changes<Kivra::CraftShopChangeBase> changes);

}  // namespace Jobs
