#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows the model of something from a shop on a screen, and can turn it.
class PropDisplay final : public engine::Component {
 public:
  // The first four return half the height that the camera has to show.
  float SetPropData(const Kivra::Blueprint::Artifact& artifact);
  float SetSpecialtyData(const Kivra::Blueprint::Specialty& specialty);
  float SetFurnitureData(const Kivra::Blueprint::Furniture& furniture);
  float SetFactorySkinData(const Kivra::Blueprint::FactorySkin& skin);
  void DestoryProp();
  void AutoRotate(bool active);

 private:
  // Shows a model that takes up this number of cells in the town.
  float ShowOutdoorModel(engine::SceneObject* model, float cells);
  float ShowRoom(const Kivra::Blueprint::Furniture& covering);
  void PlayPreview();

  engine::Ref<engine::SceneObject> propObject;
  engine::Ref<engine::SceneObject> standObject;     // the stand under furniture
  engine::Ref<engine::SceneObject> interiorObject;  // the room for wallpapers and floors
};
