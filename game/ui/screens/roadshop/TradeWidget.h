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

// Goods for goods, offered to one visitor in a slot of the road shop: what the player gives, and what they want for it,
// if anything. The offer costs stamps.
class TradeWidget final : public OwnGoodsScreen {
 public:
  static constexpr std::string_view kID = "Trade Widget";

  // Unless the stall has no free slot, which the player is told.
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
  // What is given, or wanted.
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
  // By side and tab. The table of goods is long, and the player goes to and fro. The one that is shown is with the
  // grid.
  using List = std::pair<bool, int>;
  std::map<List, Rows> lists;
  std::optional<List> shownList_;
};
