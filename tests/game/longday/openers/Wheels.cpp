/*
 * Registers six wheel screens for the village. The confirmation and the result are given the same
 * hand-made wheel, while the preview and the prize list get only a card number, 1001, which equals
 * that wheel's ID.
 */
#include "game/ui/screens/wheels/RouletteConfirmationWidget.h"
#include "game/ui/screens/wheels/RoulettePerviewWidget.h"
#include "game/ui/screens/wheels/RoulettePrizeListWidget.h"
#include "game/ui/screens/wheels/RouletteResultWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Returns a new wheel by value at each call, so a screen that changes its copy does not affect the
// next one.
Roulette CoinWheel() {
  Roulette wheel;
  wheel.RouletteID = 1001;
  wheel.PayWay = Kivra::Blueprint::CurrencyType::Ticket;
  wheel.PaymentItemId = 20000;
  wheel.OnePrice = 10;
  return wheel;
}

void ShowTen(RouletteResultWidget& result) {
  // Ten entries from nine different numbers: the last repeats the first, so the screen also has to
  // show a duplicate.
  result.Initialize({.roulette = CoinWheel(),
                     .contents = {100101, 100102, 100103, 100104, 100105, 100106, 100107, 100108, 100109, 100101}});
}

const ScreenOpener kWheels[] = {
    {"Roulette/RouletteWidget", AsView},
    {"Roulette/RouletteConfirmationWidget", PopUpWith<RouletteConfirmationWidget>([](auto& question) {
       question.SetSpinInformation(CoinWheel(), 10, 5, {});
     })},
    {"Roulette/RouletteResultWidget", ViewWith<RouletteResultWidget>(ShowTen)},
    {"Roulette/RoulettePerViewWidget", ViewWith<RoulettePerviewWidget>([](auto& view) {
       view.cardId = 1001;
       view.SetTitleText("What the wheel holds");
     })},
    {"Roulette/RoulettePrizeListWidget", ViewWith<RoulettePrizeListWidget>([](auto& view) { view.cardId = 1001; })},
    {"Roulette/RouletteChallengeWidget", AsPopUp},
};
const ScreenOpeners kWheelScreens(OpenedIn::Village, kWheels);

}  // namespace
