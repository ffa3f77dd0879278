/*
 * Loads a shop and manages what hangs on it: the bird, the picture of a buyer and the wait for new
 * goods. Only an open shop gets a picture and a wait when it loads. When the wait ends,
 * BuildingObject calls UpdateExpireTime(), which marks the data as changed, sends the bird away
 * and picks a buyer again.
 */
#include "game/world/buildings/ShopController.h"

#include "engine/math/Random.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/props/CueBirdNest.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/design/Building.h"
#include "schema/wire/Shop.h"

ShopController::ShopController(std::shared_ptr<ShopData> data) : BuildingKind(std::move(data)) { TakeSizeFromDesign(); }

BuildingController::Design ShopController::GetDesign() const {
  const auto& record = Data->ShopRef;
  if (!record) return {};
  return {record->ID(),           record->Area(),     record->PivotOffset(),
          record->BundleNumber(), record->Exterior(), !record->Interior().empty()};
}

void ShopController::OnLoad() {
  bool isOpen = LoadByState(Data->BuildState);
  if (!Object) return;
  auto* nest = GOHelper::GetOrAddComponent<CueBirdNest>(Object->object);
  // A bird at the shop calls the player over, until UpdateActionMark() sends it away.
  auto settle = [nest](const auto& model) { nest->AppearBird(model ? model->Find("NestPoint") : nullptr); };
  // Runs for each model and not just once, because the model can arrive after the holder or be
  // replaced. The bird then gets the new model's nest point, or nullptr while there is no model.
  Object->ModelObject.Subscribe(settle).EndWith(nest);
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(Object->object);
  if (!isOpen) return;
  SpawnBuyer();
  UpdateTimeCheck();
}

void ShopController::OnPlace() {
  BuildingController::OnPlace();
  UpdateActionMark();
}

void ShopController::OnFree() {
  BuildingController::OnFree();
  DespawnBuyer();
}

// Grade 4 gives 5 for a furniture shop and 6.5 for others, grade 3 gives 4.5, and anything else,
// including a missing record, gives 3.5.
float ShopController::RoofHeight() const {
  int grade = Data->ShopRef ? Data->ShopRef->Grade() : 0;
  if (grade == 4) return Data->ShopRef->ShopType() == Kivra::Blueprint::ShopType::FurnitureShop ? 5 : 6.5f;
  return grade == 3 ? 4.5f : 3.5f;
}

void ShopController::SpawnBuyer() {
  // Removes the old picture first, so that a shop never shows two and a shop without buyers shows
  // none.
  DespawnBuyer();
  if (!Object || !Data->InteriorData) return;
  std::vector<std::int64_t> buyers;
  for (const auto& item : Data->DpItems) {
    // A buyer id of 0 is skipped. Someone who bought several items is listed once per item and is
    // more likely to be picked: with 7, 7 and 9, player 7 has two chances in three.
    if (item && item->BuyerId() != 0) buyers.push_back(item->BuyerId());
  }
  UIPropProfile* profile = buyers.empty() ? nullptr : UIPropProfile::Spawn();
  if (!profile) return;
  buyerWidget = profile->object;
  std::int64_t buyer = buyers[engine::RandomRange(0, static_cast<int>(buyers.size()))];
  // The height includes the shop's own position: a grade 3 shop standing at y = 2 gives 4.5 + 2 =
  // 6.5.
  profile->SetData(buyer, Object->object, RoofHeight() + Object->object->Position().y, true, -1, false, false);
}

void ShopController::DespawnBuyer() { Discard(buyerWidget); }

void ShopController::UpdateTimeCheck() {
  if (!Object) return;
  // SetShopStatus() only adds a wait, so the previous one has to be cleared here.
  Object->ClearTimeCheck();
  Object->SetShopStatus(Data->DpExpireAt, ID());
}

void ShopController::UpdateExpireTime() {
  Data->SetShopChanged(true);
  UpdateActionMark();
  SpawnBuyer();
}

void ShopController::UpdateActionMark() {
  if (auto* nest = Object ? Object->GetComponent<CueBirdNest>() : nullptr) nest->DisappearBird();
}
