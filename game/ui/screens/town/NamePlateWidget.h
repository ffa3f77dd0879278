#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class NamePlateController;

// Where the player writes on a name plate. (The beginning of it.)
class NamePlateWidget final : public PopupBaseType1 {
 public:
  std::weak_ptr<NamePlateController> ctrl;
};
