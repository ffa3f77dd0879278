#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/world/objects/Controllers.h"

#include <memory>

namespace Finds {

// Creates the controller for `source` and shows its thing in the town, in place of a thing with the same id.
template <class Controller, class Source>
std::shared_ptr<Controller> Spawn(Controllers::List<InstanceID, Controller>& all, const Source& source) {
  auto find = std::make_shared<Controller>(source);
  Controllers::Despawn(all, find->ID());
  all.Add(find->ID(), find);
  find->Spawn();
  return find;
}

}  // namespace Finds
