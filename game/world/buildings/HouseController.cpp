/*
 * Loads the town owner's house, either by its build state or as a special tutorial model, and
 * connects it with the pointer widget and the upgrade effect. The pointer is shared through
 * WidgetManager, so showing it and asking for its position go through the same widget.
 */
#include "game/world/buildings/HouseController.h"

#include "game/data/DataManager.h"
#include "game/interaction/states/UIStateBuildingUpgradeFx.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/HouseLocatorWidget.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/props/House.h"
#include "schema/design/Building.h"

HouseController::HouseController(std::shared_ptr<HouseData> data) : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
}

BuildingController::Design HouseController::GetDesign() const {
  const auto& record = Data->HouseRef;
  if (!record) return {};
  // The last value is fixed to true here. ShopController fills the same place with whether its
  // record names an interior.
  return {record->ID(), record->Area(), record->PivotOffset(), record->BundleNumber(), record->Name(), true};
}

void HouseController::OnLoad() {
  // A house whose construction is just starting loads by state even if a tutorial model is set.
  // The House component is added only when there is no tutorial model.
  if (Data->BuildState == BuildingBuildState::CONSTRUCTSTART || Data->TutorialResource.empty()) {
    LoadByState(Data->BuildState);
    if (Object && Data->TutorialResource.empty()) GOHelper::GetOrAddComponent<House>(Object->object);
  } else if (CreateHolder()) {
    CreateCreatureCtrl(false);
    // The tutorial model has a socket object, is no scaffold and loads asynchronously.
    // CreateHolder() has to succeed first, because it provides the Object used here.
    Object->SetResourceInfo(0, Data->TutorialResource, true, false, true);
  }
}

void HouseController::ShowHouseLocator() {
  auto* locator = WidgetManager::Instance().Show<HouseLocatorWidget>();
  if (!locator) return;
  // The target must be set before UpdatePosition(), which places the pointer by it.
  locator->attachTr = GetSceneObject();
  locator->UpdatePosition();
  locator->SetHideTimer(5);
}

engine::Vector3 HouseController::GetHolderPos() const {
  auto* locator = WidgetManager::Instance().Get<HouseLocatorWidget>();
  return locator && locator->object->IsActive() ? locator->object->Position() : engine::Vector3();
}

void HouseController::UpgradeFx() {
  if (!DataManager::Instance().IsInMyTown() || !DataManager::Instance().IsOutdoor() || !Object) return;
  // A house of grade 5 or higher gets height 6; lower grades, or a house without a record, get 4.
  float height = Data->HouseRef && Data->HouseRef->Grade() >= 5 ? 6 : 4;
  UIManager::Instance().ChangeState(std::make_shared<UIStateBuildingUpgradeFx>(
      Object->object, height, false, [] { UIManager::Instance().ChangeToBasicState(); }));
}
