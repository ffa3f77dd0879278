/*
 * Opens the message boxes in the Village. Those that need a text say the same short greeting, and
 * callbacks are left empty, so answering a box sets nothing else going.
 */
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "schema/wire/Common.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kMessages[] = {
    {"Message Widget", [](auto) { AskPlayer::Okay("Good day", [] {}); }},
    {"Question Widget", AsPopUp},
    {"String Input Widget", AsPopUp},
    {"Check Message Widget", [](auto) { WidgetManager::Instance().CheckMessagePopUp("Good day", false); }},
    {"System Message Widget",
     [](auto) { WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, "Good day", 0, 0, {}, {}); }},
    {"CrystalPayment Widget",
     [](auto) {
       // The payment box asks about certain goods, here 99 of item 52001, so they are made up on
       // the spot.
       auto eggs = std::make_shared<Kivra::MaterialItem>();
       eggs->SetItemRef(52001);
       eggs->SetCount(99);
       WidgetManager::Instance().CrystalPayment(eggs, {}, {}, 0);
     }},
};
const ScreenOpeners kMessagesScreens(OpenedIn::Village, kMessages);

}  // namespace
