#pragma once

#include "game/world/objects/HolderController.h"

// Brings a maker of specialties into the town. (The beginning of it.)
class SpecialtyMakerController : public HolderController {
 public:
  using HolderController::HolderController;
};
