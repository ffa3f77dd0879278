#pragma once

#include "game/jobs/Changes.h"

// Jobs that set how long the player may collect from many things at once.
namespace Jobs {

engine::Routine ApplyMultiCollectChanges(Changes<Kivra::MultiCollectChangeBase> changes);

}  // namespace Jobs
