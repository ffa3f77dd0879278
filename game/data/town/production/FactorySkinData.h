#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A skin that the player owns for the factories of a kind.
class FactorySkinData {
 public:
  void SetSkinData(std::int32_t skinRef, bool apply);
  // Returns the skin that the player's factories of this kind show: the one that the player has applied, or else the
  // default one.
  static std::shared_ptr<Kivra::Blueprint::FactorySkin> FindInUse(std::int32_t factoryRefID);

  std::int32_t FactorySkinID = 0;
  bool Apply = false;  // whether the player has applied this skin
  std::shared_ptr<Kivra::Blueprint::FactorySkin> FactorySkinRef;
};
