/*
 * Provides the common course of editing a room. Enter creates the placement box and opens the
 * occupant texture of GridSystem, Update refreshes the texture, and Leave closes it and destroys
 * the box. A tap is judged in two steps: OnTouchBegin keeps the object under the finger, and
 * TappedObject compares it with the one found later. SnapToWall and TurnAboutPivot change
 * placement data alone, so the caller has to redraw the model afterwards.
 */
#include "game/interaction/placement/indoor/UIStateEditRoom.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/input/InputManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceModeButtons.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/meshes/PlacementGrids.h"

engine::SceneObject* UIStateEditRoom::SpawnHidden(std::string_view name) {
  engine::SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, nullptr);
  if (effect) effect->SetActive(false);
  return effect;
}

void UIStateEditRoom::Enter() {
  UIStatePlaceBase::Enter();
  ApplyTouchParams();
  if (auto* box = SpawnHidden("FX_PlacementCubeGrid")) placementCubeGrid = box->GetComponent<PlacementCubeGrid>();
  GridSystem::Instance().OpenOccupantTexture();
}

void UIStateEditRoom::Leave() {
  GridSystem::Instance().CloseOccupantTexture();
  if (placementCubeGrid) placementCubeGrid->object->Destroy();
  UIStatePlaceBase::Leave();
}

void UIStateEditRoom::Update() { GridSystem::Instance().UpdateOccupantTexture(); }

InputResult UIStateEditRoom::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  BeginTouch(screenPos);
  // Without dragWorld the stored object is cleared, so one from an earlier touch cannot pass for a
  // tap.
  touchBeginObj = dragWorld ? InputManager::Instance().GetSelectedObject() : nullptr;
  return InputResult::Override;
}

engine::SceneObject* UIStateEditRoom::TappedObject(const Ray& ray) const {
  engine::SceneObject* under = InputManager::Instance().GetRaycastHitObject(ray);
  return dragWorld && noHitObject && under == touchBeginObj.Get() ? under : nullptr;
}

void UIStateEditRoom::SnapToWall() {
  // The search writes the direction for the found edge into this variable. If there is no edge,
  // posData keeps both its cell and its direction.
  Direction facing = posData.Direction;
  const GridIndoorPlace* edge = GridSystem::Instance().GetIndoorClosestEdge(
      posData.GridPos.gridX, posData.GridPos.gridY, posData.Direction, facing);
  if (!edge) return;
  posData.SetGridPos({edge->x, edge->y});
  posData.SetDirection(facing);
}

void UIStateEditRoom::TurnAboutPivot(PlacementData& placement, Direction direction) {
  // The pivot is read before the turn, because the offset depends on the direction. Adding the
  // offset for the new direction then gives the cell that leaves the pivot in place.
  engine::Vector2 pivot = placement.GetLogicPos();
  placement.SetDirection(direction);
  placement.SetGridPos(GridPos(pivot + placement.GetRotatedPivotOffset()));
}

void UIStateEditRoom::EnterMoveMode(bool etcMode, bool modeChange) const {
  AvatarManager::Instance().ReleaseAllProps(DataManager::Instance().GetWorldScene().InteriorID);
  ClearScreen();
  WidgetManager& widgets = WidgetManager::Instance();
  // A held piece has its own buttons to cancel with. If none is held yet, this button ends the mode.
  if (placeButtonMode || modeChange) widgets.Show(ExitPlaceModeButton::kID);
  if (auto* button = widgets.Show<FurnitureModeButton>()) button->SetEtcMode(etcMode);
}

// Hides both buttons, although EnterMoveMode may have shown just one of them.
void UIStateEditRoom::LeaveMoveMode() {
  WidgetManager::Instance().Hide(ExitPlaceModeButton::kID);
  WidgetManager::Instance().Hide(FurnitureModeButton::kID);
}
