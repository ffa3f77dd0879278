/*
 * Registers two weather widgets that are opened as pop-ups in the village.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kWeather[] = {
    {"WeatherHarvestMeterWidget", AsPopUp},
    {"WeatherCancelCropGoldenSeedWidget", AsPopUp},
};
const ScreenOpeners kWeatherScreens(OpenedIn::Village, kWeather);

}  // namespace
