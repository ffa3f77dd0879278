#pragma once

#include "engine/scene/Component.h"

class ElfPetData;

// Shows the model of an elf on a screen.
class ElfPetDisplay final : public engine::Component {
 public:
  void SetData(const ElfPetData& elf, float size);
  void DestoryPet();

 private:
  engine::Ref<engine::SceneObject> petObject;
};
