#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// The guild's silo and barn. (The beginning of it.)
class AssociationStorageWidget final : public PopupBaseType1 {
 public:
  bool isSeed = false;
};
