#pragma once

#include "game/ui/screens/craft/CraftScreen.h"
#include "schema/wire/Forward.h"

#include <string_view>

namespace engine {
class Label;
}

// Crafting: a recipe, up to two materials and some coins become a piece to wear, of furniture or a decoration.
class CraftShopWidget final : public CraftScreen {
 public:
  static constexpr std::string_view kID = "Craft Shop Widget";

  void OnClickCraftShopItemBuy();
  // Tells where the recipe is sold.
  void OnClickCraftShopRecipe();
  void OnPressMatSlot(engine::SceneObject* slot);
  void OnReleaseMatSlot();
  void OnClickCraftShopMat() {}

  void OnUpdateView() override;

 private:
  void ChangeTab(int index) override;
  void ResetLayout() override;
  void ClearLView() override;
  void UpdateLView() override;
  void UpdateTitle();
  // Empties the slot when there is no material.
  void ShowMaterial(const char* slotName, const std::shared_ptr<Kivra::MaterialItem>& material);
};

// A design by its product: gray without the recipe, and marked when it can be crafted.
class CraftShopRecipeSlot final : public CraftSlot {
 public:
  engine::Ref<engine::Label> itemCount;

 private:
  void UpdateView() override;
  bool UpdateSignIcon() const;
};
