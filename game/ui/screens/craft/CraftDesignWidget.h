#pragma once

#include "game/ui/screens/craft/CraftScreen.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
}

// The shop for recipes. The screen is kept when it is closed, and remembers its tab.
class CraftDesignWidget final : public CraftScreen {
 public:
  static constexpr std::string_view kID = "Craft Design Widget";

  // Opens the tab for clothes if `designType` is Equipment, and otherwise the one for furniture. Chooses the recipe for
  // `itemRef` if it is there.
  void UpdateView(Kivra::Blueprint::CraftDesignType designType, std::int32_t itemRef);
  void SelectDesignSlot(std::shared_ptr<CraftShopItemData> item) override;
  void OnClickCraftDesginBuy();

  void OnUpdateView() override;

 private:
  void ResetLayout() override;
  void ClearLView() override;
  void UpdateLView() override;

  std::int32_t selectedItemRefId = 0;  // the product to choose and scroll to, then 0
};

// A recipe in the list, with its price and how many of it the player has.
class CraftDesignSlot final : public CraftSlot {
 public:
  engine::Ref<engine::TextureWidget> costTexture;
  engine::Ref<engine::Label> costLabel;

 private:
  void UpdateView() override;
};
