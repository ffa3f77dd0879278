#include "game/interaction/fishing/UIStateFishingResult.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kFishing[] = {
    {"Fishing Message Widget", AsView},
    {"Fishing Result Widget", [](auto) { Interface().ChangeState(UIStateFishingResult::OfKeepnet()); }},
};
const ScreenOpeners kFishingScreens(OpenedIn::Village, kFishing);

}  // namespace
