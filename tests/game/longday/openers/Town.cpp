#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kTown[] = {
    {"NamePlate Widget", ByTouching(IdentifierType::NamePlate)},
    {"WorShipStatue Widget", ByTouching(IdentifierType::WorShipStatue)},
};
const ScreenOpeners kTownScreens(OpenedIn::Village, kTown);

}  // namespace
