#pragma once

#include <cstdint>
#include <memory>

namespace NetworkHelper::P2P {

// Returns a route about a piece of furniture, a decoration or a facility. These routes differ only in the name of the
// field for `propID`.
template <class Route>
std::shared_ptr<Route> MakePropRoute(std::int64_t actorID, std::int64_t syncID, std::int64_t propID) {
  auto route = std::make_shared<Route>();
  route->SetActorId(actorID);
  route->SetSyncId(syncID);
  if constexpr (requires { route->FurnitureId(); }) {
    route->SetFurnitureId(propID);
  } else if constexpr (requires { route->FieldDecoId(); }) {
    route->SetFieldDecoId(propID);
  } else {
    route->SetFacilityId(propID);
  }
  return route;
}

}  // namespace NetworkHelper::P2P
