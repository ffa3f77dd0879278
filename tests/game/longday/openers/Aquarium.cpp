/*
 * Registers one village screen, which opens as a view.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kAquarium[] = {
    {"Aquarium Widget", AsView},
};
const ScreenOpeners kAquariumScreens(OpenedIn::Village, kAquarium);

}  // namespace
