/*
 * Registers two town screens, one reached by touching its object, the other by a function that
 * must choose the statue before it opens the screen.
 */
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/ui/screens/town/WorShipStatueWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Opens the statue's screen without walking there.
void PrayAtTheStatue(std::string_view) {
  DataManager& data = DataManager::Instance();
  auto* building = data.Buildings.Find(InstanceID{IdentifierType::WorShipStatue, 1});
  // Null if the town has no such building or it is of another type; the screen is opened all the
  // same.
  data.WorShipStatueSaveData->NowWorShipData =
      building ? std::dynamic_pointer_cast<WorshipStatueData>(*building) : nullptr;
  WorShipStatueWidget::Open();
}

const ScreenOpener kTown[] = {
    {"NamePlate Widget", ByTouching(IdentifierType::NamePlate)},
    {"WorShipStatue Widget", PrayAtTheStatue},
};
const ScreenOpeners kTownScreens(OpenedIn::Village, kTown);

}  // namespace
