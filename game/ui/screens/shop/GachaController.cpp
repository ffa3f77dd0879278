/*
 * Wraps each change record in a new MyGacha and keeps their order; an empty list gives an empty
 * list.
 */
#include "game/ui/screens/shop/GachaController.h"

#include "game/data/events/MyGacha.h"

std::vector<std::shared_ptr<MyGacha>> GachaController::NewMyGachaList(
    const std::vector<std::shared_ptr<Kivra::GachaNewChangeBase>>& gachaNewChangeList) {
  std::vector<std::shared_ptr<MyGacha>> gachas;
  for (const auto& change : gachaNewChangeList) gachas.push_back(std::make_shared<MyGacha>(change));
  return gachas;
}
