#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Jobs {

// A server's changes to things of one kind, in the order in which they happened. Each record has a member for every
// kind of change, and normally only one of these is set.
template <class Change>
using Changes = std::vector<std::shared_ptr<Change>>;

}  // namespace Jobs
