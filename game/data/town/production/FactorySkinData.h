#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A look for the factories of a kind, which the player owns.
class FactorySkinData {
 public:
  void SetSkinData(std::int32_t skinRef, bool apply);
  // The look of the player's factories of that kind: the one that the player has chosen, or else the plain one.
  static std::shared_ptr<Kivra::Blueprint::FactorySkin> FindInUse(std::int32_t factoryRefID);

  std::int32_t FactorySkinID = 0;
  bool Apply = false;  // the player has chosen it
  std::shared_ptr<Kivra::Blueprint::FactorySkin> FactorySkinRef;
};
