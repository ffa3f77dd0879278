#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// An order that somebody wants filled before its time is up.
class TimeOrderData final : public LockableBase {
 public:
  explicit TimeOrderData(std::shared_ptr<Kivra::TimeOrder> timeOrder);

  // Neither filled nor given up.
  bool IsShowQuest() const;
  // Whether that NPC still waits to tell of it.
  bool HasTalk(std::int32_t npcRefID) const;

  std::shared_ptr<Kivra::TimeOrder> TimeOrder;
  std::shared_ptr<Kivra::Blueprint::TimeOrder> TimeOrderRef;
  bool isAction = false;  // it can be delivered
};
