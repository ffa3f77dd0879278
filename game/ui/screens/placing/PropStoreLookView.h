#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// Shows an item of a shop as a model that turns by itself or under a finger. Its picture is UIManager's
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

  bool blockDragMode = false;  // true for floors and wallpapers, which do not turn
};
