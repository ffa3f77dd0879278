#pragma once

#include "engine/platform/DateTime.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>

// The paper in which road shops advertise.
class RoadShopAdvertData final : public LockableBase {
 public:
  bool IsCacheExpired() const;

  std::shared_ptr<Kivra::RoadShopAdvertPaper> PaperItems;
  engine::ReactiveValue<engine::DateTime> UpdatedAt;  // a change stamp
  bool IsFirstPaperReq = false;                       // it has been asked for
};
