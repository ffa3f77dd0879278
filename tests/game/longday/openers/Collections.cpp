/*
 * Registers the village screens for collections, most of them plain views.
 */
#include "game/design/BlueprintStorage.h"
#include "game/ui/screens/collections/EquipmentPreviewWidget.h"
#include "schema/design/Clothing.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kCollections[] = {
    {"Achieve Widget", AsView},
    {"CategoryWidget", AsView},
    {"All Category Widget", AsView},
    {"Equipment Preview Widget", PopUpWith<EquipmentPreviewWidget>([](auto& preview) {
       // The designs are read when the screen opens and not when the table registers, which
       // happens before main.
       preview.equipmentCategoryRef = Designs().ClothCollection->Item(1);
     })},
};
const ScreenOpeners kCollectionsScreens(OpenedIn::Village, kCollections);

}  // namespace
