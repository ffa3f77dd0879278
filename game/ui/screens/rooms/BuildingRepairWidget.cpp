/*
 * Asks the player about a repair, with the name and price of the building in nextSlotBuildingRef.
 * Whoever opens the popup has to set that field, because SetTargetInfo() stores only the id. While
 * it is null, the view is not filled and the repair button does nothing.
 */
#include "game/ui/screens/rooms/BuildingRepairWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Building.h"
#include "schema/text/World.h"

static const engine::Declares<BuildingRepairWidget, PopupBaseType1> declaredBuildingRepairWidget(
    "BuildingRepairWidget", [](auto& type) {
      type.Operation("OnClickRepair", &BuildingRepairWidget::OnClickRepair);
      type.Operation("OnClickCancel", &BuildingRepairWidget::OnClickCancel);
      type.Operation("OnNavigateBack", &BuildingRepairWidget::OnClickCancel);
    });

void BuildingRepairWidget::Start() { SetupViewTransform(object->At("Msg")); }

void BuildingRepairWidget::OnUpdateView() {
  if (!nextSlotBuildingRef) return;
  auto texts = BlueprintExtensions::L10N(nextSlotBuildingRef);
  viewTransform->At<engine::Label>("Label")->text =
      StringUtil::GetUIString("Question_RepairBuilding", texts ? texts->ExtName() : "");
  viewTransform->At<engine::Label>("Coin/Value")->text = NumberExtensions::ToNumberString(nextSlotBuildingRef->Price());
}

void BuildingRepairWidget::OnClickRepair() {
  if (!IsExpanded() || !nextSlotBuildingRef) return;
  if (Me().Money->Coin() >= nextSlotBuildingRef->Price()) return OnClickCancel();
  // Reached only with too few coins, such as 300 for a price of 500. The callback is tied to this
  // popup's object and updates the view again after the coin shop.
  UIManager::Instance().ShowCoinShopWidget(GOAction<>::New(object)->OnLive([this] { OnUpdateView(); }));
}
