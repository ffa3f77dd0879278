#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows something from a shop, and lets it turn. (The beginning of it.)
class PropDisplay final : public engine::Component {
 public:
  // Each gives half the height that a camera has to see.
  float SetPropData(const Kivra::Blueprint::Artifact& artifact);
  float SetSpecialtyData(const Kivra::Blueprint::Specialty& specialty);
  float SetFurnitureData(const Kivra::Blueprint::Furniture& furniture);
  float SetFactorySkinData(const Kivra::Blueprint::FactorySkin& skin);
  void DestoryProp();

  bool AutoRotate = true;
};
