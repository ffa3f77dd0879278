#pragma once

#include "game/data/town/ArtifactData.h"

#include <string>

// A decoration with a text that a player has written.
class NamePlateData final : public ArtifactData {
 public:
  void SetNamePlateDesc(std::string text) { NamePlateDesc.swap(text); }

  std::string NamePlateDesc;
};
