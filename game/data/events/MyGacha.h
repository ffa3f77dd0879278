#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A bag of cards that the player can draw from.
class MyGacha {
 public:
  explicit MyGacha(const std::shared_ptr<Kivra::GachaNewChangeBase>& gacha);

  void SetCacha(const Kivra::GachaNewChangeBase& gacha);

  std::int32_t ID = 0;
  bool IsFree = false;  // the next card
  engine::DateTime LaunchTime, TakedownTime;
  std::shared_ptr<Kivra::GachaNewFreeTimeRecord> GachaNewFreeTimeRecord;  // when a card is free again
  std::int32_t Amount = 0;  // drawn so far; of a wheel, turns that are left
  std::shared_ptr<Kivra::Blueprint::CardBag> Cfg;
  bool Status = false;  // the discount holds
  double Discount = 0;  // in tenths of the price
  std::int32_t PaymentItemId = 0;
  bool IsOneTime = false;
};

namespace GachaController {

std::vector<std::shared_ptr<MyGacha>> NewMyGachaList(
    const std::vector<std::shared_ptr<Kivra::GachaNewChangeBase>>& gachaNewChangeList);

}  // namespace GachaController
