/*
 * Stamps the local time through SetAndTell, which skips the equality check.
 */
#include "engine/reactive/Stamp.h"

#include "engine/platform/time/Clock.h"

namespace engine {

void Stamp::Touch() { SetAndTell(Clock::LocalNow()); }

}  // namespace engine
