#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Jobs {

// What a server has changed in things of one kind, in the order in which it happened. Each record has a member for
// every way in which such a thing can change, and as a rule one of them is there.
template <class Change>
using Changes = std::vector<std::shared_ptr<Change>>;

}  // namespace Jobs
