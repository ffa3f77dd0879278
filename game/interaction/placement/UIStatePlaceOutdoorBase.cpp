/*
 * Works on one copy of a placement, posData, which passes through the steps of holding an object
 * outdoors. Hold() fills it from the controller, UpdatePos() enters the cell, the element and the
 * result of the fit test, and ShowHeld() writes it back to the controllers. SnapTo() and
 * GlideUnder() call UpdatePos() before ShowHeld(), because the latter passes on the element and
 * isPlaceable that the former works out. Lower() ends the special drawing and touching but keeps
 * posData and the controllers, so callers can still use them afterwards.
 */
#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"

#include "engine/physics/BoxCollider.h"
#include "engine/scene/Guarded.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/EventBase.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/grid/meshes/RegionGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/play/PropFXManager.h"
#include "schema/wire/Common.h"

#include <algorithm>

void UIStatePlaceOutdoorBase::Leave() {
  GridSystem::Instance().CloseOccupantTexture();
  GridSystem::Instance().CloseElementTexture();
  if (placementGrid) placementGrid->object->Destroy();
  DestroyEstates();
  DestroyTouchBox();
  // Counterpart of the Pause() in UIStatePlaceOutdoorSelect::Enter().
  PropFXManager::Instance().Resume();
  UIStatePlaceBase::Leave();
}

bool UIStatePlaceOutdoorBase::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  // Overlays are rebuilt only if some exist already, so a state that has not called ShowEstates()
  // does not get them through this message.
  if (event && event->Type() == E_WORLD_EVENT::SITE_OPEN_FINISH && !regionGrids_.empty()) BuildEstates();
  return false;
}

Kivra::WorkKind UIStatePlaceOutdoorBase::workKind() const {
  return MasterData::IdentifierType2WorkType(targetInstance.Type());
}

GridPos UIStatePlaceOutdoorBase::targetPos() const { return posData.GridPos; }

engine::SceneObject* UIStatePlaceOutdoorBase::SpawnOverlay(std::string_view name) {
  return ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, GameManager::Scene->FXGroup.Get());
}

void UIStatePlaceOutdoorBase::ShowEstates() {
  GridSystem::Instance().OpenOccupantTexture();
  GridSystem::Instance().OpenElementTexture();
  BuildEstates();
}

void UIStatePlaceOutdoorBase::BuildEstates() {
  constexpr std::pair<GridAttributes, float> kLevels[] = {
      {GridAttributes::Estate, 0}, {GridAttributes::Estate2, 2}, {GridAttributes::Estate3, 4}};
  // Removes the overlays of an earlier call first, as the message handler can call this while they
  // are shown.
  DestroyEstates();
  for (auto [attribute, height] : kLevels) {
    engine::SceneObject* overlay = SpawnOverlay("FX_RegionGrid");
    // The overlays made so far stay in regionGrids_, where DestroyEstates() finds them later.
    if (!overlay) return;
    overlay->SetPosition({0, height, 0});
    overlay->GetComponent<RegionGrid>()->gridAttribute = attribute;
    regionGrids_.emplace_back(overlay);
  }
}

void UIStatePlaceOutdoorBase::DestroyEstates() {
  for (const auto& overlay : std::exchange(regionGrids_, {})) {
    if (overlay) overlay->Destroy();
  }
}

std::vector<std::shared_ptr<GridObjectController>> UIStatePlaceOutdoorBase::Held() const {
  std::vector held{targetCtrl.lock(), followCtrl.lock()};
  // An unset or expired controller locks to null. With these erased, callers can loop without null
  // tests, and an empty result means that nothing is held.
  std::erase(held, nullptr);
  return held;
}

void UIStatePlaceOutdoorBase::Hold(const OutdoorKind::Thing& thing, bool isFlat) {
  using enum IdentifierType;
  targetCtrl = thing.Ctrl;
  followCtrl = thing.Follower;
  targetObj = thing.Object;
  posData = thing.Ctrl->Placement;
  IdentifierType type = targetInstance.Type();
  isRotatable = !isFlat && type != Tree && type != Farm && type != Livestock;
  for (const auto& held : Held()) held->SetOverlayRenderMode(true);
  ApplyTouchParams();

  // The plane is spawned once and used again by later calls, since HidePlacementGrid() merely
  // deactivates it. Leave() destroys it.
  if (!placementGrid) {
    if (auto* plane = SpawnOverlay("FX_PlacementGrid")) placementGrid = plane->GetComponent<PlacementGrid>();
  }
  touchExcludes = {targetObj};
  if (placementGrid) touchExcludes.emplace_back(placementGrid->object);

  // The object's model may be small or not loaded yet, so a box of the size of its cells receives the touches.
  DestroyTouchBox();
  if (!targetObj || !posData.AreaSize) return;
  float width = posData.AreaSize->Width(), depth = posData.AreaSize->Height();
  selectedCollider = engine::SceneObject::New("TouchBox", targetObj.Get());
  selectedCollider->SetLayer(LayerDef::overlay_touchable);
  // The box is as high as its longer side: an area of 2 by 3 cells gives a box 2 wide, 3 high and
  // 3 deep.
  selectedCollider->AddComponent<engine::BoxCollider>()->SetSize({width, std::max(width, depth), depth});
}

void UIStatePlaceOutdoorBase::Lower() {
  for (const auto& held : Held()) held->SetOverlayRenderMode(false);
  touchExcludes.clear();
  targetObj = nullptr;
  needUpdate = false;
  DestroyTouchBox();
  ApplyTouchParams();
}

void UIStatePlaceOutdoorBase::HidePlacementGrid() {
  if (placementGrid) placementGrid->object->SetActive(false);
}

void UIStatePlaceOutdoorBase::DestroyTouchBox() {
  if (selectedCollider) selectedCollider->DestroyNow();
}

bool UIStatePlaceOutdoorBase::Fits(const GridRect& rect) { return GridSystem::Instance().IsPlaceable(true, rect); }

void UIStatePlaceOutdoorBase::UpdatePos(GridPos cell) {
  posData.SetGridPos(cell);
  GridRect rect = posData.GetGridRect();
  posData.SetElement(static_cast<std::int32_t>(GridSystem::Instance().GetElementByGridRect(true, rect)));
  // posData must already hold the new cell here, because an override of Fits() may compare it with
  // the origin. The result is stored before the return below, so it counts even without a plane.
  isPlaceable = Fits(rect);
  if (!placementGrid) return;
  float ground = MathFunctions::GetRaycastHeightByGridPos(cell, LayerDef::maskForGround);
  placementGrid->object->SetActive(true);
  placementGrid->SetArea(rect, std::max(ground, OutdoorGridObjectController::MinimumHeight), isPlaceable, true);
}

void UIStatePlaceOutdoorBase::ShowHeld() {
  for (const auto& held : Held()) {
    held->Placement.SetGridPos(posData.GridPos);
    held->Placement.SetDirection(posData.Direction);
    held->Placement.SetPlacePos(posData.PlacePos);
    held->UpdatePhysics(true);
  }
  // The element belongs to the held object alone; a follower shares just the cell, direction and
  // position.
  if (auto target = targetCtrl.lock()) {
    target->Placement.SetElement(posData.Element);
    target->UpdateElement(isPlaceable);
  }
}

void UIStatePlaceOutdoorBase::SnapTo(GridPos cell) {
  UpdatePos(cell);
  posData.SetGridPosToPlacePos();
  ShowHeld();
}

void UIStatePlaceOutdoorBase::GlideUnder(const Ray& ray) {
  // If the ray gives no position, the plane and the controllers stay as they were.
  if (!Aim(posData, ray, LayerDef::maskForGround)) return;
  UpdatePos(posData.GridPos);
  ShowHeld();
}

// Turns the object by 90 degrees. It moves by whole cells only, so that four turns lead back to the start.
void UIStatePlaceOutdoorBase::TurnAboutPivot() {
  engine::Vector2 before = posData.GetRotatedPivotOffset();
  posData.SetDirection(PlaceHelper::Turn(posData.Direction));
  // The pivot offset changes with the direction, and the cell moves by the difference. From offset
  // (0, 0) to (1, 0), an object at cell (4, 7) goes to (5, 7). The casts cut towards zero, so
  // opposite steps cancel out: 1.5 moves by 1 and -1.5 by -1.
  engine::Vector2 step = posData.GetRotatedPivotOffset() - before;
  SnapTo({posData.GridPos.gridX + static_cast<int>(step.x), posData.GridPos.gridY + static_cast<int>(step.y)});
}

void UIStatePlaceOutdoorBase::Ask(std::string title, std::string message, Core::Action<bool> onAnswer) {
  auto answer = [&](bool isYes) {
    // Copies onAnswer and isYes, because the player may answer after Ask() has returned and its
    // own variables are gone.
    return engine::Guarded(this, [onAnswer, isYes] {
      auto state = UIManager::Instance().GetUIStateBase();  // keeps the state alive, because the callback may end it
      onAnswer(isYes);
    });
  };
  AskPlayer::YesOrNo(std::move(message), answer(true), answer(false), std::move(title));
}
