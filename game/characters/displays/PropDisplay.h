#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows something from a shop, and lets it turn.
class PropDisplay final : public engine::Component {
 public:
  // Each gives half the height that a camera has to see.
  float SetPropData(const Kivra::Blueprint::Artifact& artifact);
  float SetSpecialtyData(const Kivra::Blueprint::Specialty& specialty);
  float SetFurnitureData(const Kivra::Blueprint::Furniture& furniture);
  float SetFactorySkinData(const Kivra::Blueprint::FactorySkin& skin);
  void DestoryProp();
  void AutoRotate(bool active);

 private:
  // Something that stands in the town on so many cells.
  float ShowOutdoorModel(engine::SceneObject* model, float cells);
  float ShowRoom(const Kivra::Blueprint::Furniture& covering);
  void PlayPreview();

  engine::Ref<engine::SceneObject> propObject;
  engine::Ref<engine::SceneObject> standObject;     // under furniture
  engine::Ref<engine::SceneObject> interiorObject;  // for wallpapers and floors
};
