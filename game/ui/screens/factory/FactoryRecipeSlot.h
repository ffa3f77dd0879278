#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class ScrollView;
class TextureWidget;
}  // namespace engine

// Something that a factory can make. A finger on it tells what it takes; pulled down, a copy of it goes along, which
// has no recipe.
class FactoryRecipeSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* strip, std::shared_ptr<Kivra::Blueprint::FactoryRecipe> newRecipe,
                  std::int32_t factoryElement);
  bool IsLocked() const;
  // Of a material: what is in the barn, or else in the silo.
  static std::int64_t Holdings(std::int32_t itemRef);
  // Whether the player has them all. Finds the last seeds, too.
  bool CheckMaterials();
  // Only the picture is left.
  void SwitchToDragView();

  void PressSlot();
  void ReleaseSlot();
  void ClickSlot();
  void SlotDragOut();
  void OnDrag();

  engine::Ref<engine::TextureWidget> itemTexture;
  engine::Ref<engine::SceneObject> lockView;
  std::shared_ptr<Kivra::Blueprint::FactoryRecipe> recipe;
  std::vector<std::int32_t> lastSeeds;  // the crops of which one product would leave nothing to sow

 private:
  bool CheckMaterial(const Kivra::MaterialItem* material);
  void UpdateElementView();

  std::int32_t element = 0;
  engine::Ref<engine::ScrollView> scrollView;
  engine::Vector3 startOffset;  // of the strip, when the finger came down
  bool isPickingUp_ = false;
};
