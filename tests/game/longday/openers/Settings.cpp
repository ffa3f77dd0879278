/*
 * Opens the settings screens in the Village. Most need just their ID, but the exciting shot is
 * opened for a barn upgrade to 150, and the screen shot through its state.
 */
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/ui/screens/settings/ExcitingShotWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kSettings[] = {
    {"ExcitingShot Widget",
     [](auto) { ExcitingShotWidget::Open(ExcitingShotWidget::ExcitingShotType::BarnUpgrade, 150); }},
    {"Screen Shot Widget", InState<UIStateScreenShot>()},
    {"Setting Widget", AsView},
    {"Developer Setting Widget", AsView},
    {"Language Widget", AsPopUp},
    {"Survey Widget", AsView},
    {"Rating Widget", AsView},
    {"EvaluateWidget", AsView},
};
const ScreenOpeners kSettingsScreens(OpenedIn::Village, kSettings);

}  // namespace
