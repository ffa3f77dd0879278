#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// Shows something from a shop as a model that turns, by itself or under a finger. The picture is the UIManager's
// propStoreViewRT.
class PropStoreLookView final : public engine::Component {
 public:
  void ShowPropView(const std::shared_ptr<Kivra::Blueprint::Artifact>& artifactRef, bool isBlockView);
  void ShowSpecialtyView(const std::shared_ptr<Kivra::Blueprint::Specialty>& specialtyRef);
  void ShowFurnitureView(const std::shared_ptr<Kivra::Blueprint::Furniture>& furnitureRef);
  void ShowFactorySkinView(const std::shared_ptr<Kivra::Blueprint::FactorySkin>& factorySkinRef);
  void HidePropView();

  void OnPress(bool isPressed);
  void OnDrag(engine::Vector2 step);

  bool blockDragMode = false;  // floors and wallpapers stand still
};
