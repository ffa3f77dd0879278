#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"

namespace engine {

// When something last changed. Whoever changes data touches its stamp, and whoever shows them listens while it is
// shown:
//
//   town->RoadShopUpdatedAt.Touch();
//   town->RoadShopUpdatedAt.Subscribe([this] { UpdateView(); }).EndWhenDisabled(this);
//
// A touch is always heard, also the second one in the same instant.
class Stamp final : public ReactiveValue<DateTime> {
 public:
  using ReactiveValue::ReactiveValue;
  using ReactiveValue::operator=;

  void Touch();  // by this device's clock
};

}  // namespace engine
