#pragma once

#include "game/ui/framework/WidgetBaseEx.h"

#include <cstdint>
#include <memory>

class AvatarData;

// Goods for goods, offered to one visitor in a slot of the road shop. (The beginning of it.)
class TradeWidget final : public WidgetBaseEx {
 public:
  std::shared_ptr<AvatarData> visitorInfo;
  std::int16_t slotNo = 0;
};
