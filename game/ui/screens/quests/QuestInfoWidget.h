#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class QuestData;

// What a quest asks for, and how far the player is. (The beginning of it.)
class QuestInfoWidget final : public PopupBaseType1 {
 public:
  std::shared_ptr<QuestData> data;
};
