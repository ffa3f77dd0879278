#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// The lottery cards on offer.
namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes);
engine::Routine ApplyGachaLotteryType();
// When what was bought has flown in; nothing else waits for that.
engine::Routine ApplyGachaViewChange();
engine::Routine ApplyDiscount();

}  // namespace Jobs
