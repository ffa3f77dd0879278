#pragma once

#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class Label;
}

// Tells how many coins of a kind the player has paid for and how many were given, and by the day when the former
// expire.
class CoinDescWidget : public PopupBaseType1 {
 public:
  void UpdateExplanationsCoinLabel();
  void OnClickClose() { Shrink(); }

  void Start() override;

  engine::Ref<engine::Label> numOfPaidCoinLabel, numOfFreeCoinLabel, explanationsCoinLabel;

 protected:
  struct Coins {
    std::int32_t paid, free;
    StorageTicketData::Expiring expiring;
    std::string_view lineKey;
  };
  virtual Coins Count(const StorageTicketData& tickets) const = 0;
};

// The coins that are exchanged for goods of the barn.
class ElPayDescWidget final : public CoinDescWidget {
 public:
  static constexpr std::string_view kID = "ElPayDescWidget";

 private:
  Coins Count(const StorageTicketData& tickets) const override;
};

// The coins of the wheel.
class ShopRouletteCoinWidget final : public CoinDescWidget {
 public:
  static constexpr std::string_view kID = "ShopRouletteCoinDesc Widget";

 private:
  Coins Count(const StorageTicketData& tickets) const override;
};

// Tells how many crystals the player has paid for and how many were given.
class ShopCoinWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ShopCoinDesc Widget";

  void OnClickClose() { Shrink(); }

  void Start() override;

  engine::Ref<engine::Label> Num1, Num2, TopTxt, DownTxt;
};
