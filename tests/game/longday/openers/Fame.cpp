/*
 * Registers the village screens for fame. Where the table uses a widget's kID, the name follows
 * the widget's own constant, and two of the screens open through the widget's own Open function.
 */
#include "game/ui/screens/fame/DoddleWidget.h"
#include "game/ui/screens/fame/FameEffectWidget.h"
#include "game/ui/screens/fame/FameRewardInfoWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kFame[] = {
    {FameEffectWidget::kID, PopUpWith<FameEffectWidget>([](auto& effect) { effect.oldFameRef = 0; })},
    {"Fame Info Widget", AsPopUp},
    {FameRewardInfoWidget::kID, [](auto) { FameRewardInfoWidget::Open(); }},
    {DoddleWidget::kID, [](auto) { DoddleWidget::Open({}); }},
};
const ScreenOpeners kFameScreens(OpenedIn::Village, kFame);

}  // namespace
