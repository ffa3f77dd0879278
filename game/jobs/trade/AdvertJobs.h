#pragma once

#include "game/jobs/Changes.h"

// Jobs that update when the next adverts may be watched.
namespace Jobs {

engine::Routine ApplyAdvertChange(Changes<Kivra::AdvertChangeBase> changes);
engine::Routine ApplyAdvertInterstitialChange(Changes<Kivra::AdvertInterstitialChangeBase> changes);

}  // namespace Jobs
