#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A pack that the player may buy a limited number of times. Its template is UI/EventParts/LimitedSlot.
class LimitedItemSlot final : public engine::Component {
 public:
  void UpdateSlot(std::shared_ptr<Kivra::SpecialItemEventSlot> pack, std::int32_t eventId);
  void OnClickGetItem();

  std::shared_ptr<Kivra::SpecialItemEventSlot> slot;
};
