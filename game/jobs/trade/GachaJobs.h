#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

class MyGacha;

// The lottery cards on offer, and what a draw shows.
namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes);
// Shows what was drawn, unless the player is busy with something else.
engine::Routine ApplyGachaNewPickList(std::int32_t cardID, std::int32_t count, std::vector<std::int32_t> contents,
                                      std::vector<std::shared_ptr<MyGacha>> adGachaList);
engine::Routine ApplyGachaLotteryType();
// Holds the queue until what was bought has flown in.
engine::Routine ApplyGachaViewChange();
engine::Routine ApplyDiscount();

}  // namespace Jobs
