#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A bag of cards that the player can draw from, or a wheel of fortune.
class MyGacha {
 public:
  explicit MyGacha(const std::shared_ptr<Kivra::GachaNewChangeBase>& gacha);

  void SetCacha(const Kivra::GachaNewChangeBase& gacha);

  std::int32_t ID = 0;
  bool IsFree = false;  // whether the next card is free
  engine::DateTime LaunchTime, TakedownTime;
  std::shared_ptr<Kivra::GachaNewFreeTimeRecord> GachaNewFreeTimeRecord;  // when the next free card is due
  std::int32_t Amount = 0;  // number of cards drawn so far; for a wheel, number of turns left
  std::shared_ptr<Kivra::Blueprint::CardBag> Cfg;
  bool Status = false;  // whether the discount applies
  double Discount = 0;  // the reduced price in tenths of the full one
  std::int32_t PaymentItemId = 0;
  bool IsOneTime = false;
};

namespace GachaController {

std::vector<std::shared_ptr<MyGacha>> NewMyGachaList(
    const std::vector<std::shared_ptr<Kivra::GachaNewChangeBase>>& gachaNewChangeList);

}  // namespace GachaController
