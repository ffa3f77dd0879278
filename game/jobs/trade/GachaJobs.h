#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// The lottery cards on offer.
namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes);
// When what was bought has flown in; nothing else waits for that.
engine::Routine ApplyGachaViewChange();

}  // namespace Jobs
