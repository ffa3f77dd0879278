#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// One of the townsfolk who look at the player's fish and leave coins.
class VisitorData {
 public:
  explicit VisitorData(std::int32_t npcRefID);

  std::shared_ptr<Kivra::Blueprint::Npc> NpcRef;
  std::int32_t Coin = 0;
};
