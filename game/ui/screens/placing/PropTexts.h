#pragma once

#include "game/foundation/grid/InstanceID.h"

#include <string>

// Name and description of something that can stand in the town. All fields are empty if the design does not exist.
struct PropTexts {
  static PropTexts Of(IdentifierType type, std::int32_t refID);

  std::string Name, Description;
  // The prosperity that an ornament brings, and its size. 0 for all other things.
  std::int32_t FieldPoint = 0;
  int Width = 0, Height = 0;
};
