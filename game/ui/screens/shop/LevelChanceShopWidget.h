#pragma once

#include "game/ui/screens/shop/ChanceOfferWidget.h"

// Sells a bundle that becomes available for a short time when the player reaches a new level. There is only one such
// offer at a time.
class LevelChanceShopWidget final : public ChanceOfferWidget {
 public:
  static constexpr std::string_view kID = "LevelChanceShop Widget";

 private:
  std::optional<std::string> FindPicture() const override;
  std::function<engine::DateTime()> FindEnd() const override;
  Kivra::Blueprint::SaleItemCategory Category() const override;
  bool CountsCrystals() const override { return true; }
  NetworkHelper::Context SendPurchase(std::int32_t saleItem) const override;
};
