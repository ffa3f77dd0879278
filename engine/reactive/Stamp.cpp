#include "engine/reactive/Stamp.h"

#include "engine/platform/Clock.h"

namespace engine {

void Stamp::Touch() { SetAndTell(Clock::LocalNow()); }

}  // namespace engine
