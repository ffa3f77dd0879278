#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// The screen of a specialty maker. (The beginning of it.)
class SpecialtyWidget final : public PopupBaseType1 {
 public:
  std::int64_t specialtyMakerNo = 0;
};
