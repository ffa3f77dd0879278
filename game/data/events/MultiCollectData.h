#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The times until which the player can collect all crops, or all products of the workshops, with one touch.
class MultiCollectData {
 public:
  explicit MultiCollectData(const std::vector<std::shared_ptr<Kivra::MultiCollect>>& collects);

  void Set(Kivra::Blueprint::MultiCollectType collectType, engine::DateTime endAt);
  // Returns the time at which the ability ends, or DateTime::MinValue() if the player has never had it.
  engine::DateTime Get(Kivra::Blueprint::MultiCollectType collectType) const;
  // Returns how many tickets for this ability the player has.
  std::int32_t HasTicketCount(Kivra::Blueprint::MultiCollectType collectType) const;

  engine::OrderedMap<Kivra::Blueprint::MultiCollectType, engine::DateTime> multiCollects;
  engine::Stamp ChangedAt;
};
