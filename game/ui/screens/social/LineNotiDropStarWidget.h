#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/wire/Forward.h"

#include <memory>

// Tells the town what somebody got from a falling star. (The beginning of it.)
class LineNotiDropStarWidget final : public PopupBaseTooltip {
 public:
  void SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);
};
