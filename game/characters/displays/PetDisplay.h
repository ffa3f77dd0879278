#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows the model of a pet on a screen.
class PetDisplay final : public engine::Component {
 public:
  // Returns half the height that the camera has to show.
  float SetPetData(const Kivra::Blueprint::Pet& pet);
  void PlayPreview();
  void DestoryPet();

 private:
  engine::Ref<engine::SceneObject> petObject;
};
