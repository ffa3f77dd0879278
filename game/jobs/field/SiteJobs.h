#pragma once

#include "game/jobs/Changes.h"

// The sites of the town, as they are opened.
namespace Jobs {

engine::Routine ApplySiteChange(Changes<Kivra::SiteChangeBase> changes);

}  // namespace Jobs
