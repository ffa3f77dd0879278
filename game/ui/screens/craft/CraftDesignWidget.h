#pragma once

#include "game/ui/screens/craft/CraftScreen.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
}

// The shop for recipes. It is kept, and opens again on the tab where it was left.
class CraftDesignWidget final : public CraftScreen {
 public:
  static constexpr std::string_view kID = "Craft Design Widget";

  // Turns to the clothes, or else to the furniture, and chooses the recipe for that product if it is there.
  void UpdateView(Kivra::Blueprint::CraftDesignType designType, std::int32_t itemRef);
  void SelectDesignSlot(std::shared_ptr<CraftShopItemData> item) override;
  void OnClickCraftDesginBuy();

  void OnUpdateView() override;

 private:
  void ResetLayout() override;
  void ClearLView() override;
  void UpdateLView() override;

  std::int32_t selectedItemRefId = 0;  // until it has been scrolled to
};

// A recipe with its price, and how many of it the player has.
class CraftDesignSlot final : public CraftSlot {
 public:
  engine::Ref<engine::TextureWidget> costTexture;
  engine::Ref<engine::Label> costLabel;

 private:
  void UpdateView() override;
};
