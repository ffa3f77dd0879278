/*
 * Opens the land screens, which need no data from here.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kLands[] = {
    {"LandmarkWidget", AsView},  {"TownWidget", AsView},      {"TownSelectWidget", AsPopUp},
    {"TownName Widget", AsView}, {"PackingLandTip", AsPopUp}, {"ViewLandTextureWidget", AsPopUp},
};
const ScreenOpeners kLandsScreens(OpenedIn::Village, kLands);

// A ScreenOpeners takes one place for its whole table, so the SecondLand screen has a table apart.
const ScreenOpener kLandsInSecondLand[] = {
    {"Land Skill Widget", AsView},
};
const ScreenOpeners kLandsInSecondLandScreens(OpenedIn::SecondLand, kLandsInSecondLand);

}  // namespace
