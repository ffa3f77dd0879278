#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/foundation/grid/InstanceID.h"

#include <cstdint>
#include <memory>

// An object that the player has selected for moving in the placing mode.
struct MovingProp {
  InstanceID InstanceId;
  std::int32_t TownRef = 0;
  std::int32_t RefID = 0;
};

class MovingPropData {
 public:
  void InsertMovingData(const InstanceID& id, std::int32_t townRef, std::int32_t refID);
  void RemoveMovingData(const InstanceID& id);
  std::shared_ptr<MovingProp> FindMovingPropInfo(const InstanceID& id) const;

  engine::OrderedMap<InstanceID, std::shared_ptr<MovingProp>> Infos;
};
