#pragma once

#include "game/jobs/Changes.h"

// Jobs for the furniture of a house.
namespace Jobs {

engine::Routine ApplyDecoItemChange(Changes<Kivra::DecoItemChangeBase> changes, bool notiEvent);

}  // namespace Jobs
