#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// An offer of the rose shop. It can be had so many times, and again after a while.
class RoseItemEventData final : public LockableBase {
 public:
  explicit RoseItemEventData(std::shared_ptr<Kivra::RoseItemEvent> info);

  // Starts to count anew when it is time.
  void UpdateBuyCount();

  std::int32_t RoseItemEventRefID = 0;
  std::shared_ptr<Kivra::RoseItemEvent> Info;
  engine::ReactiveValue<std::int32_t> BuyCount;
  engine::DateTime BuyResetAt;
};
