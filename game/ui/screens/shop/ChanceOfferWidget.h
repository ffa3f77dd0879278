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

// A bundle that is on sale for a short time: its picture, its price, and how long it is still there. It closes by
// itself about two seconds before its end, and at once when there is nothing to sell.
class ChanceOfferWidget : public PopupBaseType1 {
 public:
  void ChangeState() { OnUpdateView(); }
  void OnClickPayment();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  std::int32_t chanceShopRef = 0;  // the offer's number, which is that of its design and of its price, too

 protected:
  // The address of its picture; nothing when nobody has designed the offer.
  virtual std::optional<std::string> FindPicture() const = 0;
  // Tells when the offer that was made to the player ends; empty when there is none.
  virtual std::function<engine::DateTime()> FindEnd() const = 0;
  virtual Kivra::Blueprint::SaleItemCategory Category() const = 0;
  // Otherwise the servers say whether there are enough.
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
