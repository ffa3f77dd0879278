#pragma once

#include "game/jobs/Changes.h"

// The sites of the town, as they are opened. (The beginning of it.)
namespace Jobs {

engine::Routine ApplySiteChange(Changes<Kivra::SiteChangeBase> changes);

}  // namespace Jobs
