#pragma once

#include "game/jobs/Changes.h"

// Jobs for the wild land of the town, which is opened site by site.
namespace Jobs {

engine::Routine ApplySiteChange(Changes<Kivra::SiteChangeBase> changes);

}  // namespace Jobs
