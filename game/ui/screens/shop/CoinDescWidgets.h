#pragma once

#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class Label;
}

// Shows how many coins of one kind the player has bought and how many were free, and how many of the bought ones expire
// on which day.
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

// Describes the exchange coins, which buy goods for the barn.
class ElPayDescWidget final : public CoinDescWidget {
 public:
  static constexpr std::string_view kID = "ElPayDescWidget";

 private:
  Coins Count(const StorageTicketData& tickets) const override;
};

// Describes the coins for the wheel of fortune.
class ShopRouletteCoinWidget final : public CoinDescWidget {
 public:
  static constexpr std::string_view kID = "ShopRouletteCoinDesc Widget";

 private:
  Coins Count(const StorageTicketData& tickets) const override;
};

// Shows how many crystals the player has bought and how many were free.
class ShopCoinWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ShopCoinDesc Widget";

  void OnClickClose() { Shrink(); }

  void Start() override;

  engine::Ref<engine::Label> Num1, Num2, TopTxt, DownTxt;
};
