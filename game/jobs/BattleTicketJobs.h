#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The season pass.
namespace Jobs {

engine::Routine ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info);
// The levels whose prizes have been claimed.
engine::Routine ApplyBattleTicketGotListChange(std::vector<std::int32_t> normalPrizes,
                                               std::vector<std::int32_t> advancedPrizes);
// A purchase has been collected: the advanced pass, or something else.
engine::Routine ApplyBattleTicketPurchaseChange(bool isPassPurchase);

}  // namespace Jobs
