#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class AgentLocation;
class IJob;

// Where players find themselves when they come back to their town: where this device saw them last, if they can still
// be there, and at home when they have not been here for long.
struct HomeArrival {
  std::int32_t townRef = 0;  // the land of the town that is shown
  std::shared_ptr<AgentLocation> location;
  std::shared_ptr<IJob> visitJob;  // goes into the house or another building

  static HomeArrival Choose(const Kivra::TownBag& bag);
};
