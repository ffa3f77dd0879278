/*
 * Opens the HUD screens in the Village; the joystick and camera screens come up by changing the
 * interface's state, not by showing an ID.
 */
#include "game/interaction/states/UIStateBirdsEyeView.h"
#include "game/interaction/states/UIStateJoystick.h"
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kHud[] = {
    {"Emotion Widget", AsPopUp},
    {"Joystick Widget", InState<UIStateJoystick>()},
    {"FirstOrdSelec Widget", ViewWith<FirstOrdSelecWidget>([](auto& view) {
       // The enum is scoped, so it needs the cast to become a number.
       view.SetShowWindowID(static_cast<int>(FirstOrdSelecWidget::FirstLevelEnum::Rank));
     })},
    {"CameraModeWidget", InState<UIStateBirdsEyeView>()},
};
const ScreenOpeners kHudScreens(OpenedIn::Village, kHud);

}  // namespace
