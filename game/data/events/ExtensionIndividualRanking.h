#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

namespace ExtensionIndividualRanking {

// Whether the delivery contest `ranking` is running at `now`. The start and end times are included.
bool IsWithinTimeRange(const Kivra::IndividualRanking& ranking, engine::DateTime now);

}  // namespace ExtensionIndividualRanking
