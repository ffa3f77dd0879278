#pragma once

#include "engine/scene/Component.h"
#include "game/data/player/StorageStuffData.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// Marks an item that a shop has on display.
class ShopDisplay final : public engine::Component {
 public:
  std::int32_t slotNo = 0;
  std::int32_t refId = 0;
  StorageType storageType{};  // equipment or furniture
  Kivra::ShopItemState sellingState{};
  std::int64_t buyerId = 0;
};
