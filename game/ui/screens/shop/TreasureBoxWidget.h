#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class TreasureBoxData;

// Shows what a treasure box holds. (The beginning of it.)
class TreasureBoxWidget final : public PopupBaseType1 {
 public:
  std::shared_ptr<TreasureBoxData> treasureBoxdata;
};
