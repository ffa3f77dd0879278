#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// Shows something that is for sale as it turns, in UIManager's propStoreViewRT. A finger on it turns it by hand. Without
// a design the view is only emptied.
class PropStoreLookView final : public engine::Component {
 public:
  void ShowPropView(const std::shared_ptr<Kivra::Blueprint::Artifact>& artifactRef, bool isBlockView);
  void ShowSpecialtyView(const std::shared_ptr<Kivra::Blueprint::Specialty>& specialtyRef);
  void ShowFurnitureView(const std::shared_ptr<Kivra::Blueprint::Furniture>& furnitureRef);
  void ShowFactorySkinView(const std::shared_ptr<Kivra::Blueprint::FactorySkin>& factorySkinRef);
  void HidePropView();

  void OnPress(bool isPressed);
  void OnDrag(engine::Vector2 step);

  bool blockDragMode = false;  // what is flat does not turn
};
