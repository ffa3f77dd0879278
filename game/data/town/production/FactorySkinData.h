#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A look for the factories of a kind, which the player owns.
class FactorySkinData {
 public:
  void SetSkinData(std::int32_t skinRef, bool apply);

  std::int32_t FactorySkinID = 0;
  bool Apply = false;  // the player has chosen it
  std::shared_ptr<Kivra::Blueprint::FactorySkin> FactorySkinRef;
};
