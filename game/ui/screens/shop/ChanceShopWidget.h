#pragma once

#include "game/ui/screens/shop/ChanceOfferWidget.h"

// Sells a bundle that becomes available for a short time after something the player has done.
class ChanceShopWidget final : public ChanceOfferWidget {
 public:
  static constexpr std::string_view kID = "ChanceShop Widget";

  // Opens the offer as soon as no other screen is in the way.
  static void Offer(std::int32_t chanceShopRef);

 private:
  std::optional<std::string> FindPicture() const override;
  std::function<engine::DateTime()> FindEnd() const override;
  Kivra::Blueprint::SaleItemCategory Category() const override;
  bool CountsCrystals() const override { return false; }
  NetworkHelper::Context SendPurchase(std::int32_t saleItem) const override;
};
