#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// An order of an NPC with a time limit.
class TimeOrderData final : public LockableBase {
 public:
  explicit TimeOrderData(std::shared_ptr<Kivra::TimeOrder> timeOrder);

  // Whether the order is still open, that is, neither filled nor given up.
  bool IsShowQuest() const;
  // Whether this NPC still has to tell the player about the order.
  bool HasTalk(std::int32_t npcRefID) const;

  std::shared_ptr<Kivra::TimeOrder> TimeOrder;
  std::shared_ptr<Kivra::Blueprint::TimeOrder> TimeOrderRef;
  bool isAction = false;  // the player can deliver the order
};
