#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/net/requests/Context.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

// Shows a bundle that is on sale for a short time: its picture, its price and the time left. The screen closes about
// two seconds before the offer ends, and at once if there is no such offer.
class ChanceOfferWidget : public PopupBaseType1 {
 public:
  void ChangeState() { OnUpdateView(); }
  void OnClickPayment();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  std::int32_t chanceShopRef = 0;  // number of the offer, of its design and of its price

 protected:
  // Returns the address of the offer's picture, or an empty optional if the offer has no design.
  virtual std::optional<std::string> FindPicture() const = 0;
  // Returns a function that tells when the player's offer ends, or an empty one if the player has no such offer.
  virtual std::function<engine::DateTime()> FindEnd() const = 0;
  virtual Kivra::Blueprint::SaleItemCategory Category() const = 0;
  // Returns true if the client checks that the player has enough crystals. Otherwise the servers check it.
  virtual bool CountsCrystals() const = 0;
  virtual NetworkHelper::Context SendPurchase(std::int32_t saleItem) const = 0;

 private:
  std::shared_ptr<Kivra::SaleItem> FindPrice() const;
  void LoadPicture(const std::string& address);
  void WaitingStart();
  void WaitingEnd();
  engine::Routine CheckEndTime();
  engine::Routine CloseSoon();
};
