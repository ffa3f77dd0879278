/*
 * Opens both ladder screens in the Village as plain views.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kLadder[] = {
    {"LadderWidget", AsView},
    {"LadderSettingWidget", AsView},
};
const ScreenOpeners kLadderScreens(OpenedIn::Village, kLadder);

}  // namespace
