/*
 * Opens the help screens in the Village through each widget's own Open, with FAQ entry 810 and the
 * Delete form as the samples for the two that take an argument.
 */
#include "game/ui/screens/help/CouponWidget.h"
#include "game/ui/screens/help/CustomerServiceWidget.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kHelp[] = {
    {"FAQ Widget", [](auto) { FAQWidget::Open(810); }},
    {"Coupon Widget", [](auto) { CouponWidget::Open(); }},
    {"CustomerServiceWidget", [](auto) { CustomerServiceWidget::Open(CustomerServiceWidget::Form::Delete); }},
};
const ScreenOpeners kHelpScreens(OpenedIn::Village, kHelp);

}  // namespace
