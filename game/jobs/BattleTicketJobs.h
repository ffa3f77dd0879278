#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Jobs for the season's pass.
namespace Jobs {

engine::Routine ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info);
// Sets the levels whose prizes have been claimed.
engine::Routine ApplyBattleTicketGotListChange(std::vector<std::int32_t> normalPrizes,
                                               std::vector<std::int32_t> advancedPrizes);
// Called when a purchase has been collected. If it was the advanced pass, requests the pass's data again.
engine::Routine ApplyBattleTicketPurchaseChange(bool isPassPurchase);

}  // namespace Jobs
