#pragma once

#include "game/ui/screens/roadshop/OwnGoodsScreen.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

class RoadShopAdvertWait;
struct RoadShopSellCellData;

// Puts goods up for sale in an empty slot of the player's stall. The player chooses the goods, their number and price,
// and whether the advert paper shows them.
class RoadShopSellWidget final : public OwnGoodsScreen {
 public:
  static constexpr std::string_view kID = "RoadShopSell Widget";

  static void Open(std::int16_t slotNo);

  void OnClickItemSlot(engine::SceneObject* row) override;
  void OnPressItemSlot(engine::SceneObject* row) override { ShowTooltip(row, false); }
  void OnClickCountPlus() { ChangeCount(1); }
  void OnClickCountMinus() { ChangeCount(-1); }
  void OnClickCoinPlus() { ChangePrice(sellCoinPrice + 1); }
  void OnClickCoinMinus() { ChangePrice(sellCoinPrice - 1); }
  void OnClickMinCoinButton() { ChangePrice(coinMinPrice); }
  void OnClickMaxCoinButton() { ChangePrice(coinMaxPrice); }
  void OnClickAD();
  void OnPressAD();
  void OnReleaseAD();
  void OnClickAdCoolTimeSkip();
  void OnClickOk();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  engine::Ref<LongKeyTarget> itemCountTarget, coinLabelTarget;
  engine::Ref<RoadShopAdvertWait> advertWait;
  std::int16_t slotNo = 0;

 private:
  Rows GoodsOfTab() override;
  bool IsEmpty(const Rows& rows) const override;
  void OnTabChanged() override { Choose(nullptr); }

  void Choose(std::shared_ptr<RoadShopSellCellData> row);
  void ChangeCount(int step);
  void ChangePrice(std::int64_t price);
  std::int32_t PriceLimit(float rate) const;
  void UpdateLimits();
  // While a button is held, it changes the number in a label. UpdateCountInfo() and UpdatePriceInfo() then take over
  // that number.
  void UpdateCountInfo();
  void UpdatePriceInfo();
  void UpdateSellInfo();
  void SetAdState();
  void ShowAdState();
  void SendItemSell();

  std::shared_ptr<RoadShopSellCellData> selectedSlotData;
  std::int32_t sellMaxCount = 0, sellCount = 0;
  std::int32_t sellCoinPrice = 0, coinMinPrice = 0, coinMaxPrice = 0;
  float constantMinRate = 0, constantMaxRate = 0;
  Kivra::RoadShopItemAdvertState adState{};
  float timeDelta = 0;  // seconds for which the advert's box has been held
  bool isPressed = false, isShowDescTooltip = false;
};
