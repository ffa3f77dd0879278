/*
 * Registers the screens for the player's looks, equipment and account. Some open by entering a
 * state of the interface, others as pop-ups with a function that fills in what they show.
 */
#include "game/data/AccountInfo.h"
#include "game/design/EquipmentSocket.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateDisplayFurniture.h"
#include "game/ui/screens/avatar/AccountSelectWidget.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "schema/wire/Equipment.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kAvatar[] = {
    {"Avatar Change Widget", InState<UIStateChangeAvatar>()},
    {"Beauty Shop Widget", InState<UIStateBeautyShop>()},
    {"Equipment/EquipmentSelectWidget", PopUpWith<EquipmentSelectWidget>([](auto& hats) {
       hats.SelectSocket = EquipmentSocket::HeadAcc;
       hats.TargetOwner = Kivra::EquipOwner::Player;
     })},
    {"Equipment/EquipmentInfoWidget", PopUpWith<EquipmentInfoWidget>([](auto& info) {
       // Needs the main HUD to be present, because its menu bar serves as the target.
       info.target = WidgetManager::Instance().Find("Main HUD Widget")->At("RBSafe/H/MenuBar");
       info.equipmentRefId = 110002;
     })},
    {"Account Widget", [](auto) { AccountWidget::Open(AccountWidget::AccountWidgetState::Reset); }},
    {"Account Select Widget",
     PopUpWith<AccountSelectWidget>([](auto& choice) { choice.SetAccountData(AccountInfo(), false, [] {}, [] {}); })},
};
// Copies the entries as it is constructed, so it must stand below its table: within one file, such
// objects are initialized in the order in which they are written.
const ScreenOpeners kAvatarScreens(OpenedIn::Village, kAvatar);

// A table belongs to one place, so the screen that opens in the tailor's shop needs its own.
const ScreenOpener kAvatarInTailor[] = {
    {"TryOn Widget", AtADisplay<UIStateTryOn>(StorageType::Equipment)},
};
const ScreenOpeners kAvatarInTailorScreens(OpenedIn::Tailor, kAvatarInTailor);

}  // namespace
