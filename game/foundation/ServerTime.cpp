/*
 * ServerNow() subtracts a shared offset, which callers change through the reference from
 * AheadOfServers().
 */
#include "game/foundation/ServerTime.h"

#include "engine/platform/time/Clock.h"

engine::DateTime ServerNow() { return engine::Clock::UtcNow() - AheadOfServers(); }

engine::TimeSpan& AheadOfServers() {
  static engine::TimeSpan ahead;
  return ahead;
}
