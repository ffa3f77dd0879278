/*
 * Opens both mission screens in the Village as views without further data.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kMissions[] = {
    {"Mission Center Widget", AsView},
    {"StarMissionTipWidget", AsView},
};
const ScreenOpeners kMissionsScreens(OpenedIn::Village, kMissions);

}  // namespace
