#pragma once

#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>

// The paper with the adverts of the players' stalls.
class RoadShopAdvertData final : public LockableBase {
 public:
  bool IsCacheExpired() const;

  std::shared_ptr<Kivra::RoadShopAdvertPaper> PaperItems;
  engine::Stamp UpdatedAt;
  bool IsFirstPaperReq = false;  // a paper has been requested and has come
};
