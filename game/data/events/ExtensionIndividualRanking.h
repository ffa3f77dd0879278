#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

namespace ExtensionIndividualRanking {

// The match runs, from its first moment to its last.
bool IsWithinTimeRange(const Kivra::IndividualRanking& ranking, engine::DateTime now);

}  // namespace ExtensionIndividualRanking
