#pragma once

#include "engine/scene/Component.h"

class ElfPetData;

// Shows an elf to the camera of a screen.
class ElfPetDisplay final : public engine::Component {
 public:
  void SetData(const ElfPetData& elf, float size);
  void DestoryPet();

 private:
  engine::Ref<engine::SceneObject> petObject;
};
