#pragma once

#include "game/ui/screens/roadshop/OwnGoodsScreen.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string_view>

class AvatarData;

// Offers a trade to one visitor in a slot of the player's stall: the goods that the player gives, and those that they
// want in return, if any. The offer costs stamps.
class TradeWidget final : public OwnGoodsScreen {
 public:
  static constexpr std::string_view kID = "Trade Widget";

  // Opens the screen. If the stall has no free slot, tells the player that instead.
  static void Open(std::shared_ptr<AvatarData> visitor, const std::function<void(TradeWidget&)>& fill = {});

  void OnClickTradeItemSlot(engine::SceneObject* box);
  void OnClickItemSlot(engine::SceneObject* row) override;
  void OnPressItemSlot(engine::SceneObject* row) override { ShowTooltip(row, true); }
  void OnReleaseItemSlot() override;
  void OnClickCountPlus() { ChangeCount(1); }
  void OnClickCountMinus() { ChangeCount(-1); }
  void OnClickChargeStamp();
  void OnClickOk();
  void OnClickClose();

  void OnUpdateView() override;
  void OnDestroy() override;

  std::shared_ptr<AvatarData> visitorInfo;
  std::int16_t slotNo = 0;

 private:
  // The goods that the player gives, or those that they want.
  struct Side {
    const char* box;
    std::int32_t itemRef = 0;
    std::int32_t count = 0;
    std::int32_t maxCount = 0;
  };

  Rows GoodsOfTab() override;
  bool IsEmpty(const Rows& shown) const override { return shown.empty(); }
  Rows OwnGoods();
  Rows AllGoods();

  Side& ActiveSide() { return isSetSellItem ? sell : buy; }
  void ChangeCount(int step);
  void ShowSide(Side& side);
  void UpdateCount(const Side& side) const;
  void UpdateButtons();
  void UpdateStamps();
  bool HasStamps() const;

  Side sell{"Sell"}, buy{"Buy"};
  bool isSetSellItem = true;
  // The rows for each side and tab. They are kept because the table of goods is long and the player switches often. The
  // rows that are shown are in the grid instead.
  using List = std::pair<bool, int>;
  std::map<List, Rows> lists;
  std::optional<List> shownList_;
};
