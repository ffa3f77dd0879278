/*
 * Fills a popup with a fixed title and message when it starts, and puts a back screen behind it
 * when its view is set up.
 */
#include "game/ui/screens/weather/WeatherCancelCropGoldenSeedWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/text/StringUtil.h"

namespace land {

static const engine::Declares<WeatherCancelCropGoldenSeedWidget, PopupBaseType1>
    declaredWeatherCancelCropGoldenSeedWidget("WeatherCancelCropGoldenSeedWidget", [](auto& type) {
      type.Field("titleLabel", &WeatherCancelCropGoldenSeedWidget::titleLabel);
      type.Field("messageLabel", &WeatherCancelCropGoldenSeedWidget::messageLabel);
      type.Operation("OnClickClose", &WeatherCancelCropGoldenSeedWidget::OnClickClose);
    });

void WeatherCancelCropGoldenSeedWidget::Start() {
  SetupViewTransform(object->At("Child"));
  // Both texts are looked up only here, so they stay as they are for as long as the popup exists.
  titleLabel->text = StringUtil::GetUIString("Weather_CancelCrop_GoldenSeed_Title");
  messageLabel->text = StringUtil::GetUIString("Weather_CancelCrop_GoldenSeed_Message");
}

// The panel is taken from this widget's own object, so that object has to carry one.
void WeatherCancelCropGoldenSeedWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

}  // namespace land
