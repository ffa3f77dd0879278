/*
 * Shows the icon of the fetched item and hands over the stored goods on closing. An unknown
 * selectRefID leaves the icon as it is.
 */
#include "game/ui/screens/pets/PetItemCollectResultWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/design/Stuff.h"

static const engine::Declares<PetItemCollectResultWidget, PopupBaseType1> declaredPetItemCollectResultWidget(
    "PetItemCollectResultWidget", [](auto& type) {
      for (auto* name : {"OnClickCollect", "OnClose", "OnNavigateBack"}) {
        type.Operation(name, &PetItemCollectResultWidget::OnClose);
      }
    });

void PetItemCollectResultWidget::OnUpdateView() {
  if (auto stuff = Designs().Stuff->Item(selectRefID)) {
    viewTransform->At<engine::TextureWidget>("Item/Icon")->texture =
        ResourceHelper::GetItemIconTextureByName(stuff->Name());
  }
}

void PetItemCollectResultWidget::OnDisable() {
  GiveAssets();
  PopupBaseType1::OnDisable();
}

// Both OnBeginShrink() and OnDisable() come here. The exchange empties asset before the call, so
// the second pass hands over nothing and the goods are not given twice.
void PetItemCollectResultWidget::GiveAssets() { NetworkHelper::Acquire(std::exchange(asset, {})); }
