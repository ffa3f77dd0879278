#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"

namespace engine {

// The time when some data last changed. Code that changes the data calls Touch; code that shows the data subscribes
// while it is visible:
//
//   town->RoadShopUpdatedAt.Touch();
//   town->RoadShopUpdatedAt.Subscribe([this] { UpdateView(); }).EndWhenDisabled(this);
//
// Every Touch notifies the subscribers, even a second one at the same instant.
class Stamp final : public ReactiveValue<DateTime> {
 public:
  using ReactiveValue::ReactiveValue;
  using ReactiveValue::operator=;

  void Touch();  // sets the stamp to this device's local time
};

}  // namespace engine
