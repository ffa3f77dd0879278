#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with barn and silo. (The beginning of it.)

class WarehouseActionSelect final : public UnbuiltAction<WarehouseActionSelect> {
 public:
  WarehouseActionSelect() : UnbuiltAction(ActionButtonID::WarehouseSelect, {IdentifierType::WareHouse}) {}
};
