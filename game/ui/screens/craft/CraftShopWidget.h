#pragma once

#include "game/ui/screens/craft/CraftScreen.h"
#include "schema/wire/Forward.h"

#include <string_view>

namespace engine {
class Label;
}

// The screen for crafting. A recipe, up to two materials and some coins become clothes, furniture or a decoration.
class CraftShopWidget final : public CraftScreen {
 public:
  static constexpr std::string_view kID = "Craft Shop Widget";

  void OnClickCraftShopItemBuy();
  // Shows a hint that leads to the shop for the recipe.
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
  // nullptr empties the slot.
  void ShowMaterial(const char* slotName, const std::shared_ptr<Kivra::MaterialItem>& material);
};

// A design in the list, shown by its product. It is gray if the player lacks the recipe, and marked if it can be
// crafted.
class CraftShopRecipeSlot final : public CraftSlot {
 public:
  engine::Ref<engine::Label> itemCount;

 private:
  void UpdateView() override;
  bool UpdateSignIcon() const;
};
