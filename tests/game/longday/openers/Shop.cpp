#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kShop[] = {
    {"EAGWayContentWidget", AsPopUp},
};
const ScreenOpeners kShopScreens(OpenedIn::Village, kShop);

}  // namespace
