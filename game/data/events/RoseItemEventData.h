#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// An offer of the rose shop. The player can buy it a limited number of times, and again after some time.
class RoseItemEventData final : public LockableBase {
 public:
  explicit RoseItemEventData(std::shared_ptr<Kivra::RoseItemEvent> info);

  // Sets BuyCount to 0 if BuyResetAt has passed.
  void UpdateBuyCount();

  std::int32_t RoseItemEventRefID = 0;
  std::shared_ptr<Kivra::RoseItemEvent> Info;
  engine::ReactiveValue<std::int32_t> BuyCount;
  engine::DateTime BuyResetAt;
};
