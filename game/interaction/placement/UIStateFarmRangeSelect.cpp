/*
 * Lets the player move a square of five by five cells over the ground. Enter() spawns the grid
 * effect and starts at the plot of `farmCtrl`; Leave() destroys the effect. A touch on the square
 * drags it, a drag elsewhere pans the view, and a tap elsewhere brings the square to the finger.
 * OnTouchBegin() records that choice in `dragWorld` and `noHitObject` for the later touch
 * handlers. The result is kept in `posData`, from which UpdatePos() redraws the grid.
 */
#include "game/interaction/placement/UIStateFarmRangeSelect.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/placement/PlaceHelper.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/masters/FarmRangeSelectWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/fields/FarmController.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

static constexpr std::string_view kFarmRangeWidget = FarmRangeSelectWidget::kID;

UIStateFarmRangeSelect::UIStateFarmRangeSelect(std::shared_ptr<FarmController> farmCtrl)
    : UIStateBase(UIState::FarmRangeSelect), farmCtrl(std::move(farmCtrl)) {}

void UIStateFarmRangeSelect::Enter() {
  constexpr int kSide = 5;
  PlaceHelper::ShowOverlayCamera(true);
  WidgetManager::Instance().Show(kFarmRangeWidget);
  AvatarManager& avatars = AvatarManager::Instance();
  avatars.ReleaseAllProps(DataManager::Instance().GetWorldScene().InteriorID);
  if (auto* camera = PlayerCamera::Find()) camera->CheckCameraStateAtTownScene(avatars.GetPlayerCharacter());
  ClearScreen();

  // The effect or its component may be missing. `placementGrid` then stays null, and a tap still
  // moves `posData`.
  if (auto* plane = Construction::SpawnEffect("FX_PlacementGrid", {}))
    placementGrid = plane->GetComponent<PlacementGrid>();
  const PlacementData& plot = farmCtrl->Placement;
  posData = plot;
  posData.SetGridPosToPlacePos();
  posData.SetSizeOffset(kSide, kSide, 0, 0);
  // Set after the resize, because MoveUnder() subtracts this offset from the point under the
  // finger.
  posData.PivotOffset = plot.PivotOffset;
  UpdatePos(plot.GridPos);
  UIStateBase::Enter();
}

void UIStateFarmRangeSelect::Leave() {
  PlaceHelper::ShowOverlayCamera(false);
  WidgetManager::Instance().Hide(kFarmRangeWidget);
  if (placementGrid) placementGrid->object->Destroy();
  UIStateBase::Leave();
}

void UIStateFarmRangeSelect::Update() {
  // The first drag of the square sets `needUpdate`, and it stays set. Between touches OnTouchEnd()
  // prevents scrolling by moving `lastTargetDragPos` to the centre of the screen.
  if (needUpdate) PlaceHelper::ScrollAtEdge(lastTargetDragPos);
}

engine::SceneObject* UIStateFarmRangeSelect::GetTouchTarget() const {
  return placementGrid ? placementGrid->object : nullptr;
}

void UIStateFarmRangeSelect::ExitMode() { UIManager::Instance().ChangeToBasicState(); }

void UIStateFarmRangeSelect::UpdatePos(GridPos cell) {
  posData.SetGridPos(cell);
  float ground = MathFunctions::GetRaycastHeightByGridPos(cell, LayerDef::maskForGround);
  // Ground below -1 counts as -1: a height of -3 draws the grid at -1, while 0.4 stays 0.4.
  if (placementGrid) placementGrid->SetArea(posData.GetGridRect(), std::max(ground, -1.0f), true, true);
}

void UIStateFarmRangeSelect::MoveUnder(const Ray& ray) {
  auto point = PlaceHelper::FindGroundPoint(ray, LayerDef::maskForGround, {GetTouchTarget()});
  if (!point) return;
  posData.SetPlacePos(MathFunctions::GetLogicPosByPhysicPos(*point) - posData.GetRotatedPivotOffset());
  UpdatePos(MathFunctions::GetDragGridPos(posData.GridPos, *point));
}

InputResult UIStateFarmRangeSelect::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  // The missing grid is tested first: GetTouchTarget() is then null and would equal an empty
  // selection, as if the square had been touched.
  dragWorld = noHitObject = !placementGrid || InputManager::Instance().GetSelectedObject() != GetTouchTarget();
  if (!dragWorld) lastTargetDragPos = screenPos;
  if (const auto& camera = GameManager::Scene->CameraController) camera->StopCamera();
  return InputResult::Override;
}

InputResult UIStateFarmRangeSelect::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  // Below this distance the touch may still be a tap, so `noHitObject` is kept for OnTouchEnd().
  if (InputManager::Instance().touchDragDistance < GameConfig::Camera::TranslationMinDistance) {
    return InputResult::Override;
  }
  noHitObject = false;
  if (dragWorld) {
    PlaceHelper::PanCamera(screenPos);
  } else {
    lastTargetDragPos = screenPos;
    needUpdate = true;
    MoveUnder(ray);
  }
  return InputResult::Override;
}

InputResult UIStateFarmRangeSelect::OnTouchEnd(const Ray& ray, const Vector3&) {
  if (!dragWorld) UpdatePos(posData.GridPos);
  if (noHitObject) MoveUnder(ray);
  lastTargetDragPos = PlaceHelper::ScreenCentre();
  dragWorld = noHitObject = false;
  return InputResult::Override;
}
