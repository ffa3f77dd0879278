/*
 * Opens the screens about buildings and rooms, in three tables because they belong to three
 * places: the Village, a House and the Carpenter. The building screens are told their target by
 * number, and the indoor ones come up through states of the interface.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/interaction/states/UIStateDisplayFurniture.h"
#include "game/ui/screens/rooms/BuildingOpenWidget.h"
#include "game/ui/screens/rooms/BuildingRepairWidget.h"
#include "game/ui/screens/rooms/BuildingTermsWidget.h"
#include "game/ui/screens/rooms/BuildingUpgradeWidget.h"
#include "schema/design/Building.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Mind the order of arguments: the upgrade widget takes the type first, the open widget takes it
// last.
const ScreenOpener kRooms[] = {
    {"Building Upgrade Widget",
     ViewWith<BuildingUpgradeWidget>([](auto& view) { view.SetTargetInfo(IdentifierType::House, 1, 1); })},
    {"Building Open Widget",
     ViewWith<BuildingOpenWidget>([](auto& view) { view.SetTargetInfo(1, 1, IdentifierType::Shop); })},
    {"Building Terms Widget", ViewWith<BuildingTermsWidget>([](auto& view) { view.SetTargetRef(1); })},
    {"Building Repair Widget", ViewWith<BuildingRepairWidget>([](auto& view) {
       // A blank slot building is enough to open the repair screen.
       view.nextSlotBuildingRef = std::make_shared<Kivra::Blueprint::SlotBuilding>();
     })},
};
const ScreenOpeners kRoomsScreens(OpenedIn::Village, kRooms);

const ScreenOpener kRoomsInHouse[] = {
    {"Place Indoor Widget", InState<UIStatePlaceIndoorReady>()},
};
const ScreenOpeners kRoomsInHouseScreens(OpenedIn::House, kRoomsInHouse);

// Needs a furniture display with goods on it; without one, AtADisplay returns and changes no
// state.
const ScreenOpener kRoomsInCarpenter[] = {
    {"DisplayFurniture Widget", AtADisplay<UIStateDisplayFurniture>(StorageType::Furniture)},
};
const ScreenOpeners kRoomsInCarpenterScreens(OpenedIn::Carpenter, kRoomsInCarpenter);

}  // namespace
