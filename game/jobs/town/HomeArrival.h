#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class AgentLocation;
class IJob;

// The place where players appear when they sign in: where this device saw them last, if that is still possible, or in
// their house if they have not played for a long time.
struct HomeArrival {
  std::int32_t townRef = 0;  // the land that is shown
  std::shared_ptr<AgentLocation> location;
  std::shared_ptr<IJob> visitJob;  // takes the player into the house or another building

  static HomeArrival Choose(const Kivra::TownBag& bag);
};
