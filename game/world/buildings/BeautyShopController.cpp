/*
 * Connects the beauty shop's data to the shared loading code. The constructor takes the size from
 * the design and counts the shop in PropInfo unless it is a preview, and OnLoad() turns the data
 * into a progress value for LoadByState().
 */
#include "game/world/buildings/BeautyShopController.h"

#include "game/data/DataManager.h"
#include "game/data/town/PropManageData.h"
#include "schema/design/Building.h"
#include "schema/wire/BeautyShop.h"

BeautyShopController::BeautyShopController(std::shared_ptr<BeautyShopData> data) : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
  const auto& limits = DataManager::Instance().PropInfo;
  if (!IsPreview() && limits && Data->BeautyShopRef) limits->AddBeautyShop(*Data->BeautyShopRef, 1);
}

BuildingController::Design BeautyShopController::GetDesign() const {
  const auto& record = Data->BeautyShopRef;
  // Without a record the size stays empty and the design number is 0.
  if (!record) return {};
  return {record->ID(),           record->Area(),     record->PivotOffset(),
          record->BundleNumber(), record->Exterior(), !record->Interior().empty()};
}

bool BeautyShopController::IsFinished() const { return Data->BuildingState == Kivra::BeautyShopState::Normal; }

void BeautyShopController::OnLoad() {
  // Waiting for the construction time takes precedence over the Normal state. What is neither
  // waits for the player.
  Progress progress = Data->IsWaitForBuild() ? Progress::BeingBuilt
                      : IsFinished()         ? Progress::Finished
                                             : Progress::WaitsForPlayer;
  LoadByState(Data->BuildState, progress, Data->BuildAt);
}
