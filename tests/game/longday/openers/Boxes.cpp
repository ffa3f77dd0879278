/*
 * Registers the village screens for boxes and their chances. One opens by a touch on the treasure
 * box itself, the others as pop-ups, two of which are told here what to show.
 */
#include "game/ui/screens/boxes/ProbabilityWidget.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/ActivityBuilding.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Fills the list with one made-up reward of 50 coins, so that it has an entry to show.
void ListPrayers(WorShipStatueProbaWidget& list) {
  auto reward = std::make_shared<Kivra::WorshipReward>();
  reward->SetRewardType(Kivra::RewardType::Coin);
  reward->SetCount(50);
  reward->SetWeight(1250);
  list.RefreshList({reward});
}

const ScreenOpener kBoxes[] = {
    {"TreasureBox Widget", ByTouching(IdentifierType::TreasureBox)},
    {"TreasureProbabilityWidget", PopUpWith<TreasureProbabilityWidget>([](auto& table) {
       table.treasureBoxType = Kivra::Blueprint::TreasureBoxType::Free;
     })},
    {"WorShipStatueProbaWidget", PopUpWith<WorShipStatueProbaWidget>(ListPrayers)},
    {"StockBoxWidget", AsPopUp},
};
const ScreenOpeners kBoxScreens(OpenedIn::Village, kBoxes);

}  // namespace
