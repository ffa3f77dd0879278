/*
 * Opens the luck screens in the Village, with the help point switched on for the lucky points.
 */
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kLuck[] = {
    {"LuckyLvWidget", AsView},
    {"Lucky Point Widget", PopUpWith<LuckyPointWidget>([](auto& points) {
       // A default FarmData is enough here, so no crop has to be growing in the town.
       auto starCrop = std::make_shared<FarmData>();
       points.SetInfo(starCrop);
       points.showHelpPoint = true;
     })},
    {"Interstellar/InterstellarWidget", AsView},
    {"Interstellar/InterstellarPerveiwWidget", AsPopUp},
};
const ScreenOpeners kLuckScreens(OpenedIn::Village, kLuck);

}  // namespace
