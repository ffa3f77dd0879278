#pragma once

#include "game/ui/screens/shop/ChanceOfferWidget.h"

// Sells what a deed has opened, for a short time.
class ChanceShopWidget final : public ChanceOfferWidget {
 public:
  static constexpr std::string_view kID = "ChanceShop Widget";

  // Opens it as soon as the interface is free.
  static void Offer(std::int32_t chanceShopRef);

 private:
  std::optional<std::string> FindPicture() const override;
  std::function<engine::DateTime()> FindEnd() const override;
  Kivra::Blueprint::SaleItemCategory Category() const override;
  bool CountsCrystals() const override { return false; }
  NetworkHelper::Context SendPurchase(std::int32_t saleItem) const override;
};
