#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/locators/DragView.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class ScrollView;
class TextureWidget;
}  // namespace engine

// A recipe of a factory. A tooltip shows its materials while a finger is on it. Pulling it down drags a copy, whose
// `recipe` is nullptr.
class FactoryRecipeSlot final : public engine::Component, public DragView {
 public:
  void UpdateView(engine::ScrollView* strip, std::shared_ptr<Kivra::Blueprint::FactoryRecipe> newRecipe,
                  std::int32_t factoryElement);
  bool IsLocked() const;
  // Returns how much of the material is in the barn, or in the silo if the barn has none.
  static std::int64_t Holdings(std::int32_t itemRef);
  // Returns whether the player has all materials. Updates lastSeeds.
  bool CheckMaterials();
  // Hides everything but the picture.
  void SwitchToDragView() override;

  void PressSlot();
  void ReleaseSlot();
  void ClickSlot();
  void SlotDragOut();
  void OnDrag();

  engine::Ref<engine::TextureWidget> itemTexture;
  engine::Ref<engine::SceneObject> lockView;
  std::shared_ptr<Kivra::Blueprint::FactoryRecipe> recipe;
  std::vector<std::int32_t> lastSeeds;  // crops whose last seeds one product would use up

 private:
  bool CheckMaterial(const Kivra::MaterialItem* material);
  void UpdateElementView();

  std::int32_t element = 0;
  engine::Ref<engine::ScrollView> scrollView;
  engine::Vector3 startOffset;  // position of the strip when the finger touched it
  bool isPickingUp_ = false;
};
