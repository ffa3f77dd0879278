/*
 * Registers two village screens that open by touching a facility or a site.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kFacility[] = {
    {"Facility Widget", ByTouching(IdentifierType::Facility, 3)},
    {"Site Widget", ByTouching(IdentifierType::Site)},
};
const ScreenOpeners kFacilityScreens(OpenedIn::Village, kFacility);

}  // namespace
