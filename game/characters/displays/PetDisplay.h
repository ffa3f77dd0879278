#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows a pet.
class PetDisplay final : public engine::Component {
 public:
  // Gives half the height that a camera has to see.
  float SetPetData(const Kivra::Blueprint::Pet& pet);
  void PlayPreview();
  void DestoryPet();

 private:
  engine::Ref<engine::SceneObject> petObject;
};
