/*
 * Opens the placing screens in the Village, by touching facility 1 and by entering the outdoor
 * placing state.
 */
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kPlacing[] = {
    {"Tooltip Outdoor Prop", ByTouching(IdentifierType::Facility, 1)},
    {"PropSelect Widget", InState<UIStatePlaceOutdoorReady>()},
};
const ScreenOpeners kPlacingScreens(OpenedIn::Village, kPlacing);

}  // namespace
