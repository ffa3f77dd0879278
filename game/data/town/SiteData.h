#pragma once

#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"

#include <memory>

// An area of wild land on a field slot. The player can clear it.
class SiteData final : public LockableBase {
 public:
  SiteData() = default;
  explicit SiteData(const Kivra::Blueprint::FieldSlot& slot);

  std::int32_t SlotId = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  std::shared_ptr<Kivra::Blueprint::Site> SiteRef;
  bool ActiveObject = false;
};
