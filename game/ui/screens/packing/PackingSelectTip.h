#pragma once

#include "game/ui/screens/roadshop/OwnGoodsScreen.h"

#include <cstdint>
#include <vector>

class PackingCountConfig;
class TPressGuard;
struct PackingStuffData;

// Lists the goods that can be packed into a token, and lets the player choose how many of them go into one.
class PackingSelectTip final : public OwnGoodsScreen {
 public:
  static constexpr std::string_view kID = "PackingSelectTip";

  void RefreshView();
  void OnClickItemSlot(engine::SceneObject* row) override;
  void OnPressItemSlot(engine::SceneObject* row) override;
  void OnReleaseItemSlot() override;
  void OnClickPackingCount(engine::SceneObject* choice);
  void OnClickPacking();
  void OnCLickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> infoView;
  engine::Ref<TPressGuard> PackingButton;
  std::vector<engine::Ref<PackingCountConfig>> packingCountConfigList;

 protected:
  Rows GoodsOfTab() override;
  bool IsEmpty(const Rows& rows) const override;
  void OnTabChanged() override { RefreshInfoView(); }
  bool CountsAsSeed(const Kivra::Blueprint::Stuff&) const override { return true; }

 private:
  void RefreshInfoView();
  void ShowChoices(const Kivra::Blueprint::Stuff& stuff);
  void ShowCosts(const Kivra::Blueprint::Stuff& stuff);

  std::shared_ptr<PackingStuffData> curPackingData;
  engine::Ref<PackingCountConfig> lastSelectCount;
  std::int32_t infoSelectCount = 0;  // number of pieces in the token
  std::int32_t needItemCount = 0;    // price in wood
};
