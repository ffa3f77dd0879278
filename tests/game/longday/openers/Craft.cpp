/*
 * Registers two village screens that open as views without further data.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kCraft[] = {
    {"Craft Shop Widget", AsView},
    {"Craft Design Widget", AsView},
};
const ScreenOpeners kCraftScreens(OpenedIn::Village, kCraft);

}  // namespace
