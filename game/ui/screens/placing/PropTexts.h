#pragma once

#include "game/foundation/grid/InstanceID.h"

#include <string>

// What the player is told of something that can stand in the town. All empty for a design that there is not.
struct PropTexts {
  static PropTexts Of(IdentifierType type, std::int32_t refID);

  std::string Name, Description;
  // Of what is only put up for its looks.
  std::int32_t FieldPoint = 0;
  int Width = 0, Height = 0;
};
