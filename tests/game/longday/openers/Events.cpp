/*
 * Registers two village screens for events. The login events open at the attendance tab, where the
 * spending test expects the slot with today's present.
 */
#include "game/ui/screens/events/LimitedItemEventWidget.h"
#include "game/ui/screens/events/LoginEventWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kEvents[] = {
    {"Login Event Widget",
     ViewWith<LoginEventWidget>([](auto& events) { events.SetForceActivateTab(PayEventType::Attendance, 0); })},
    {"LimitedItemEvent Widget", ViewWith<LimitedItemEventWidget>([](auto& offer) { offer.SetData(531); })},
};
const ScreenOpeners kEventsScreens(OpenedIn::Village, kEvents);

}  // namespace
