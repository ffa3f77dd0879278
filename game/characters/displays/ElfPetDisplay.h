#pragma once

#include "engine/scene/Component.h"

class ElfPetData;

// Shows an elf. (The beginning of it.)
class ElfPetDisplay final : public engine::Component {
 public:
  void SetData(const ElfPetData& elf, float size);
  void DestoryPet();
};
