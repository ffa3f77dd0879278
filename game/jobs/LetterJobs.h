#pragma once

#include "engine/routine/Routine.h"

// Letters that lie in the town. (The beginning of it.)
namespace Jobs {

engine::Routine PlaceAdvertLetter();

}  // namespace Jobs
