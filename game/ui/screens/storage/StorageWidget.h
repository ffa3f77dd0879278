#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// What the player has in barn and silo. (The beginning of it.)
class StorageWidget final : public PopupBaseType1 {
 public:
  bool hideTab = false;
};
