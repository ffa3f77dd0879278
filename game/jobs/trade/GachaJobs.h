#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the bags of cards that are on offer.
namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes);
// Updates the screen of the bags two seconds later, when the bought goods have flown in. Other jobs do not wait for
// that.
engine::Routine ApplyGachaViewChange();

}  // namespace Jobs
