#pragma once

#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>

// The paper in which road shops advertise.
class RoadShopAdvertData final : public LockableBase {
 public:
  bool IsCacheExpired() const;

  std::shared_ptr<Kivra::RoadShopAdvertPaper> PaperItems;
  engine::Stamp UpdatedAt;
  bool IsFirstPaperReq = false;  // it has been asked for
};
