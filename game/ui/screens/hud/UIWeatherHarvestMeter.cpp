#include "game/ui/screens/hud/UIWeatherHarvestMeter.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<land::UIWeatherHarvestMeter> declaredUIWeatherHarvestMeter("UIWeatherHarvestMeter");

void land::UIWeatherHarvestMeter::SetActive(bool) { engine::Pending("UIWeatherHarvestMeter.SetActive"); }
