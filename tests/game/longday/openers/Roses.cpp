/*
 * Opens both rose screens in the Village, without further data.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kRoses[] = {{"Rose Info Widget", AsView}, {"RoseCoinShopWidget", AsPopUp}};
const ScreenOpeners kRoseScreens(OpenedIn::Village, kRoses);

}  // namespace
