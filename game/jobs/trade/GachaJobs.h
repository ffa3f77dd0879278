#pragma once

#include "game/jobs/Changes.h"

// What can be drawn from the gacha. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes);

}  // namespace Jobs
