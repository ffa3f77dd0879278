#pragma once

#include "game/data/town/ArtifactData.h"

#include <string>

// A decoration that somebody has written on.
class NamePlateData final : public ArtifactData {
 public:
  void SetNamePlateDesc(std::string text) { NamePlateDesc.swap(text); }

  std::string NamePlateDesc;
};
