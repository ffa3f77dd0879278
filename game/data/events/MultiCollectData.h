#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Until when the player can collect all crops or all products at one touch.
class MultiCollectData {
 public:
  explicit MultiCollectData(const std::vector<std::shared_ptr<Kivra::MultiCollect>>& collects);

  void Set(Kivra::Blueprint::MultiCollectType collectType, engine::DateTime endAt);
  // The first moment of time for what was never had.
  engine::DateTime Get(Kivra::Blueprint::MultiCollectType collectType) const;
  // How many tickets the player has for it.
  std::int32_t HasTicketCount(Kivra::Blueprint::MultiCollectType collectType) const;

  engine::OrderedMap<Kivra::Blueprint::MultiCollectType, engine::DateTime> multiCollects;
  engine::Stamp ChangedAt;
};
