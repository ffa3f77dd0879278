/*
 * Holds the touch handling and button bars shared by the states in which the player holds an
 * object. BeginTouch() decides whether the finger drags the object or the view, FollowTouch()
 * tells the derived state when to move the object, and Aim() turns the finger's ray into a cell
 * and an exact position. EndTouch() resets the flags. When a zoom or turn interrupts a touch,
 * LoseTouch() settles the object and ends the touch itself. `lastTargetDragPos` links these steps
 * to the scrolling in Update().
 */
#include "game/interaction/placement/UIStatePlaceBase.h"

#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/MoveIndoorWidget.h"
#include "game/ui/screens/placing/MoveOutdoorWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/PlacementData.h"
#include "schema/design/Building.h"

#include <algorithm>

namespace {

// Opens the bar of buttons. A bar that is already open stays as it is, because a drag calls this in every frame.
template <class Bar>
Bar* OpenButtonBar() {
  WidgetManager& widgets = WidgetManager::Instance();
  if (!widgets.IsActive(Bar::kID)) return widgets.Show<Bar>(Bar::kID);
  Bar* bar = widgets.Get<Bar>(Bar::kID);
  if (bar && !bar->IsExpanded()) bar->Expand(nullptr);
  return bar;
}

// Returns false for a ruined building, which cannot be moved.
template <class Data, class Design>
bool IsBuiltUp(const InstanceID& id, std::shared_ptr<Design> Data::* design) {
  // An ID that is not found, or whose building has another data class, gives a null pointer here
  // and counts as not movable.
  auto building = std::dynamic_pointer_cast<Data>(GetOrNull(DataManager::Instance().Buildings, id));
  return building && (*building).*design && !((*building).*design)->Dummy();
}

// This is a free function so that the coroutine keeps copies of its arguments and no pointer to
// the state, which may be gone before the dust is. The dust itself may also disappear during the
// wait, so it is tested again.
engine::Routine RaisePlaceDust(int width, engine::Vector3 position) {
  engine::Ref<engine::SceneObject> dust = Construction::SpawnEffect(Construction::PlaceEffectByWidth(width), position);
  co_yield engine::WaitForSeconds(0.7);
  if (dust) dust->Destroy();
}

}  // namespace

void UIStatePlaceBase::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().DeselectObject();  // closes an open menu, which would cover the town
  PlaceHelper::ShowOverlayCamera(true);
}

void UIStatePlaceBase::Leave() {
  PlaceHelper::ShowOverlayCamera(false);
  HideMoveSupport();
  UIStateBase::Leave();
}

void UIStatePlaceBase::Update() {
  GridSystem::Instance().UpdateOccupantTexture();
  if (needUpdate) PlaceHelper::ScrollAtEdge(lastTargetDragPos);
}

void UIStatePlaceBase::ExitMode() { UIManager::Instance().ChangeToBasicState(); }

bool UIStatePlaceBase::IsPlaceSupportID(const InstanceID& id) {
  using enum IdentifierType;
  constexpr IdentifierType kMovable[] = {
      Tree,      WareHouse,      Aquarium,  Farm,     Ranch,     FieldDeco, Factory,  Prop,      Processor, Furniture,
      Livestock, SpecialtyMaker, WallPaper, Linoleum, Partition, NamePlate, Facility, CraftShop, FieldPet,  PetHouse};
  // For these three kinds the building's data decides. For the others the kind alone is enough,
  // and a kind that is not in the list cannot be picked up.
  if (id.Type() == Shop) return IsBuiltUp(id, &ShopData::ShopRef);
  if (id.Type() == BeautyShop) return IsBuiltUp(id, &BeautyShopData::BeautyShopRef);
  if (id.Type() == Landmark) return IsBuiltUp(id, &LandmarkData::LandmarkRef);
  return std::ranges::count(kMovable, id.Type()) > 0;
}

void UIStatePlaceBase::ShowMoveOutdoor(bool rotate, bool isPlaceable, bool isRemoveAll, bool isplaceMode,
                                       bool isPriceCrystal, std::int32_t element) const {
  auto* bar = OpenButtonBar<MoveOutdoorWidget>();
  if (!bar) return;
  bar->SetPlaceModeTarget(targetInstance, rotate, isRemoveAll, isplaceMode, isPriceCrystal);
  bar->EnableOKButton(isPlaceable);
  bar->CheckAndUpdateProductsList(targetInstance, isPlaceable, element);
}

void UIStatePlaceBase::ShowMoveIndoor(bool rotate, bool hangalbe, bool isPlaceable, bool isStackObj, bool isplaceMode,
                                      bool isLinoleum, bool isWallPaper, bool isPartition) const {
  auto* bar = OpenButtonBar<MoveIndoorWidget>();
  if (!bar) return;
  // `isplaceMode` goes last here, unlike in this function's own parameters. The flags are all
  // bools, so a swapped pair would still compile.
  bar->SetPlaceModeTarget(targetInstance.No(), rotate, hangalbe, isStackObj, isLinoleum, isWallPaper, isPartition,
                          isplaceMode);
  bar->EnableOKButton(isPlaceable);
}

void UIStatePlaceBase::HideMoveSupport() {
  WidgetManager::Instance().Hide(MoveOutdoorWidget::kID);
  WidgetManager::Instance().Hide(MoveIndoorWidget::kID);
}

engine::Routine UIStatePlaceBase::PlaceFx(int width, engine::Vector3 orgPos) const {
  if (!targetObj) return {};
  // The object's position is read here, before the routine starts, so the routine does not depend
  // on `targetObj`.
  return RaisePlaceDust(width, orgPos == Vector3() ? targetObj->Position() : orgPos);
}

void UIStatePlaceBase::PlayPlaceFx(int width) const {
  if (targetObj && GameManager::SceneMain) GameManager::SceneMain->StartRoutine(PlaceFx(width, {}));
}

GridPos UIStatePlaceBase::CalcStartPos() const {
  int width = WidgetManager::Instance().GetWidth();
  Ray ray = GUIUtil::UIScreenPointToRay(width, GUIUtil::ScreenPointToUIScreen(width, lastTargetDragPos.XY()));
  auto point = PlaceHelper::FindGroundPoint(ray, LayerDef::maskForGround, {});
  // The casts cut towards zero: 7.9 gives cell 7, and -0.5 gives cell 0. Without ground the
  // default cell is used.
  return point ? GridPos(static_cast<int>(point->x), static_cast<int>(point->z)) : GridPos();
}

void UIStatePlaceBase::BeginTouch(const Vector3& screenPos) {
  isTouched_ = true;
  const auto& touched = InputManager::Instance().selectedObject;
  // An empty selection counts as a touch beside the held object, so the finger then drags the
  // view.
  dragWorld = noHitObject = !touched || std::ranges::count(touchExcludes, touched) == 0;
  if (!dragWorld) lastTargetDragPos = screenPos;
  if (const auto& camera = GameManager::Scene->CameraController) camera->StopCamera();
}

bool UIStatePlaceBase::FollowTouch(const Vector3& screenPos, bool mayPan) {
  isTouched_ = true;  // the touch may have begun in the previous state
  if (InputManager::Instance().touchDragDistance < GameConfig::Camera::TranslationMinDistance) return false;
  noHitObject = false;
  // If `mayPan` is false, a drag that began beside the object moves neither the view nor the
  // object.
  if (dragWorld && mayPan) PlaceHelper::PanCamera(screenPos);
  if (dragWorld || !targetObj) return false;
  lastTargetDragPos = screenPos;
  return true;
}

void UIStatePlaceBase::EndTouch() {
  // Away from the borders ScrollAtEdge() has nothing to do, even if `needUpdate` stays true.
  // CalcStartPos() reads the same point, so an object created after a touch appears at the centre.
  lastTargetDragPos = PlaceHelper::ScreenCentre();
  dragWorld = noHitObject = isTouched_ = false;
}

void UIStatePlaceBase::LoseTouch() {
  if (!isTouched_) return;
  // This must come before EndTouch(), which clears `dragWorld`. It also clears `isTouched_`, so
  // further zoom or turn events return early until the next touch.
  if (!dragWorld && targetObj) Settle();
  EndTouch();
}

InputResult UIStatePlaceBase::OnZoom(float zoomRate) {
  LoseTouch();
  return UIStateBase::OnZoom(zoomRate);
}

InputResult UIStatePlaceBase::OnRotate(float deltaAngle) {
  LoseTouch();
  return UIStateBase::OnRotate(deltaAngle);
}

bool UIStatePlaceBase::Aim(PlacementData& placement, const Ray& ray, std::uint32_t groundMask) const {
  auto point = PlaceHelper::FindGroundPoint(ray, groundMask, touchExcludes);
  if (!point) return false;
  // The new cell is worked out from the previous one, so `placement.GridPos` must not be changed
  // before this call.
  placement.SetGridPos(MathFunctions::GetDragGridPos(placement.GridPos, *point));
  // Keeps the pivot, not the origin, under the finger: a logic position of (10, 6) with a rotated
  // offset of (1.5, 1.5) gives (8.5, 4.5).
  placement.SetPlacePos(MathFunctions::GetLogicPosByPhysicPos(*point) - placement.GetRotatedPivotOffset());
  return true;
}
