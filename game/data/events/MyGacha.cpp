/*
 * Copies gacha messages into MyGacha objects, one per message and in the same order, and joins
 * each to its design record.
 */
#include "game/data/events/MyGacha.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Gacha.h"
#include "schema/wire/Gacha.h"

std::vector<std::shared_ptr<MyGacha>> GachaController::NewMyGachaList(
    const std::vector<std::shared_ptr<Kivra::GachaNewChangeBase>>& gachaNewChangeList) {
  std::vector<std::shared_ptr<MyGacha>> gachas;
  for (const auto& change : gachaNewChangeList) gachas.push_back(std::make_shared<MyGacha>(change));
  return gachas;
}

MyGacha::MyGacha(const std::shared_ptr<Kivra::GachaNewChangeBase>& gacha) { SetCacha(*gacha); }

void MyGacha::SetCacha(const Kivra::GachaNewChangeBase& gacha) {
  ID = gacha.ID();
  IsFree = gacha.IsFree();
  LaunchTime = gacha.LaunchTime();
  TakedownTime = gacha.TakedownTime();
  GachaNewFreeTimeRecord = gacha.GachaNewFreeTimeRecord();
  Amount = gacha.Amount();
  // Looks up by the ID assigned above, so that line has to come first: on a repeated call the
  // previous ID would select the record.
  Cfg = Designs().CardBag->Item(ID);
  Status = gacha.Status();
  Discount = gacha.Discount();
  PaymentItemId = gacha.PaymentItemId();
  IsOneTime = gacha.IsOneTime();
}
