/*
 * Opens the farm screens in the Village, two by touching Farm things 11 and 30, the others by
 * direct calls with small sample crops and empty callbacks.
 */
#include "game/ui/screens/farm/StarSeedCollectWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kFarm[] = {
    {"Crop Seed Widget", ByTouching(IdentifierType::Farm, 11)},
    {"Crop Info Widget", ByTouching(IdentifierType::Farm, 30)},
    {"MultiCollect Widget", AsView},
    {"StarSeedCollectWidget",
     PopUpWith<StarSeedCollectWidget>([](auto& show) { show.SetData({{50001, 2}}, {10}, [] {}); })},
    {"Crop Seed Confirm Widget", [](auto) { WidgetManager::Instance().CropSeedConfirm({50001}, {}, {}, 0); }},
};
const ScreenOpeners kFarmScreens(OpenedIn::Village, kFarm);

}  // namespace
