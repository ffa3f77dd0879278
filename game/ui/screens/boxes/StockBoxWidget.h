#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

class StockBoxSlot;
class UIReuseGrid;

// Keeps purchases with real money, and crystals that were earned with a partner's task, until the player takes them.
// UIManager::ShowStockBoxWidget opens it.
class StockBoxWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "StockBoxWidget";

  void SetupView(bool keepsPosition);
  void OnClickGetItem(const StockBoxSlot& slot);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<engine::SceneObject> emptyView;
};
