#include "game/data/town/MovingPropData.h"

void MovingPropData::InsertMovingData(const InstanceID& id, std::int32_t townRef, std::int32_t refID) {
  if (!Infos.Contains(id)) Infos.Add(id, std::make_shared<MovingProp>(MovingProp{id, townRef, refID}));
}

std::shared_ptr<MovingProp> MovingPropData::FindMovingPropInfo(const InstanceID& id) const {
  auto* prop = Infos.Find(id);
  return prop ? *prop : nullptr;
}
