/*
 * Registers one village screen, which opens by a touch on a house.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kActionmenu[] = {
    {"Target Action Widget", ByTouching(IdentifierType::House)},
};
const ScreenOpeners kActionmenuScreens(OpenedIn::Village, kActionmenu);

}  // namespace
