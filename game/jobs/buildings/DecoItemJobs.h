#pragma once

#include "game/jobs/Changes.h"

// What the server changes in the furniture of a house. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyDecoItemChange(Changes<Kivra::DecoItemChangeBase> changes, bool notiEvent);

}  // namespace Jobs
