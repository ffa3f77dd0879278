#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <vector>

// Asks whether the last seeds of a kind are to be used up. (The beginning of it.)
class CropSeedConfirmWidget final : public PopupBaseType1 {
 public:
  GOAction<>::Pointer okHandler, cancelHandler;
  std::vector<std::int32_t> items;
};
