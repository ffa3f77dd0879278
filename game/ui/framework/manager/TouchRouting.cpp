/*
 * Turns touches and gestures into a selected thing and its actions. OnTouchBegin notes the thing
 * under the finger in currentActionTarget, a long enough drag forgets it, and OnTouchEnd selects
 * it if the finger leaves the same thing. The current UI state is asked first when a touch begins
 * and last when it ends. hasTouchTarget, longTouchStart and longPressUI tell how far the touch has
 * come, and WatchLongPress moves a held one onward. The rest drags items over targets and handles
 * the markers for walking, positions and fishing.
 */
#include "engine/math/Ray.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/ElementOutline.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/work/WorkStateBase.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/manager/LongPressWidget.h"
#include "game/ui/framework/manager/PositionIndicator.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/OverlayObject.h"
#include "game/world/play/TouchableFX.h"
#include "game/world/traits/TraitTouchable.h"

using engine::SceneObject;

namespace {

constexpr float kItemDragReach = 40;
constexpr float kFishingTargetSeconds = 0.5f;

// Makes the marker inside the scene's FX group. The result may be nullptr, so callers test it.
SceneObject* SpawnMarker(std::string_view name) {
  return ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, GameManager::Scene->FXGroup.Get());
}

// Shows the marker at this position, upright.
void Place(SceneObject* marker, const engine::Vector3& position) {
  marker->SetPosition(position);
  marker->SetRotation({});
  marker->SetActive(true);
}

// The outline belongs to the town camera, not to the selected thing. Without a camera or the
// component nothing happens.
void SwitchOutline(bool on) {
  auto& camera = GameManager::Scene->TownCamera;
  if (auto* outline = camera ? camera->GetComponent<ElementOutline>() : nullptr) outline->SetEnabled(on);
}

// Returns the thing at this place of the screen, or nullptr. If the player is working on several things, adds it to
// them.
SceneObject* PassOver(engine::Vector2 place, bool harvestCrop) {
  UIManager& ui = UIManager::Instance();
  engine::Ray ray = GUIUtil::UIScreenPointToRay(WidgetManager::Instance().GetWidth(), place);
  SceneObject* hit = InputManager::Instance().GetRaycastHitObject(ray, kItemDragReach);
  if (!hit || !ui.IsMultiTargetSelectionModeByDrag()) return hit;
  auto work = std::dynamic_pointer_cast<WorkStateBase>(ui.GetUIStateBase());
  if (work && work->CanMultiTargetCandidate(hit)) {
    // The single selection is dropped before the thing joins the group, so the two kinds do not
    // exist side by side.
    ui.DeselectObject();
    work->AddToMultiTargetSelection(hit, harvestCrop);
  }
  return hit;
}

// Calls PassOver for all places that the finger has passed since the last frame: on a slow computer there may be
// several things on its way.
void PassOverWay(bool harvestCrop) {
  constexpr float kStride = 20;
  const engine::InterfaceTouch* finger = engine::InterfaceInput::Current();
  if (!finger) return;
  int width = WidgetManager::Instance().GetWidth();
  // Starts where the finger was one step ago.
  engine::Vector2 place = GUIUtil::ScreenPointToUIScreen(width, finger->position - finger->step);
  for (const auto& touch : engine::Input::Touches()) {
    if (touch.finger != finger->finger) continue;
    for (engine::Vector2 point : touch.way) {
      engine::Vector2 next = GUIUtil::ScreenPointToUIScreen(width, point);
      // From (0, 0) to a point at (50, 0) this checks 20 and 40, then stops with 10 left. The walk
      // continues from 40, so a next point at (70, 0) adds 60. A stride is always shorter than the
      // distance left, so the loop cannot overshoot. ItemDragMove checks the final place itself.
      while (Distance(place, next) > kStride) {
        place += (next - place).Normalized() * kStride;
        PassOver(place, harvestCrop);
      }
    }
  }
}

}  // namespace

InputResult UIManager::OnTouchBegin(SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) {
  if (!WidgetManager::Instance().IsReady() || isItemDragging || IsCinematicMode()) {
    return InputResult::OverrideAndReturn;
  }
  isTouchBegin = true;
  HideLongPressWidget();
  // If the state claims the touch, the target is left as it was.
  InputResult answer = GetUIStateBase()->OnTouchBegin(hitObject, ray, screenPos);
  if (answer != InputResult::Fallback) return answer;
  if (!GameManager::IsTownActive() || GetCurrentState() == UIState::Transition) return InputResult::Fallback;

  bool isTangible = hitObject && IsObjectTangible(hitObject);
  if (!currentActionTarget) {
    if (isTangible) {
      currentActionTarget = hitObject;
      longTouchStart = !IsTutorialMode() && ActionCtrl->CanHandleLongPress(hitObject);
    }
  } else if (isTangible && !(currentActionTarget == hitObject)) {
    // Must come before the assignment, because it ends in ClearActionTarget and would wipe the new
    // target.
    DeselectObject();
    currentActionTarget = hitObject;
  } else if (!IsTutorialMode()) {
    // Reached by touching the selected thing again, or something that is not tangible. The target
    // is null afterwards, so OnTouchEnd finds no match: tapping a selected thing only deselects
    // it. In a tutorial the selection stays.
    DeselectObject();
  }
  // Set last, because DeselectObject resets it.
  hasTouchTarget = hitObject;
  return InputResult::Fallback;
}

InputResult UIManager::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  if (!WidgetManager::Instance().IsReady() || isItemDragging || !isTouchBegin || IsCinematicMode()) {
    return InputResult::OverrideAndReturn;
  }
  ForgetTargetOfDrag();
  return GetUIStateBase()->OnTouchMove(ray, screenPos);
}

void UIManager::ForgetTargetOfDrag() {
  // Up to this distance the touch still counts as a tap. Beyond it, OnTouchEnd will not select the
  // touched thing. A selection that this touch did not hit has hasTouchTarget false and survives
  // the drag.
  if (InputManager::Instance().touchDragDistance <= GameConfig::Camera::TranslationMinDistance) return;
  HideLongPressWidget();
  if (hasTouchTarget) ClearActionTarget();
}

InputResult UIManager::OnTouchEnd(const Ray& ray, const Vector3& screenPos) {
  // The finger has let go in any case, whatever the touch does below.
  isTouchBegin = false;
  HideLongPressWidget();
  bool isTownLoading = GameManager::IsTownScene() && !GameManager::IsTownActive();
  if (!WidgetManager::Instance().IsReady() || isTownLoading || GameManager::IsMapToolMode()) {
    return InputResult::Fallback;
  }
  if (IsCinematicMode() || isItemDragging) {
    ForgetTouchedTarget();
    return InputResult::OverrideAndReturn;
  }

  if (hasTouchTarget) {
    auto& released = InputManager::Instance().selectedObject;
    // The finger must leave the thing it first touched. Sliding off to another one selects
    // neither.
    if (!released || !(released == currentActionTarget)) {
      ClearActionTarget();
    } else {
      bool isSelected = IsObjectTangible(released.Get()) && TryToUpdateSingleTargetSelection(ray, screenPos);
      // The touch is settled now. If this stayed true, a later zoom would clear the new selection
      // through LoseTouch.
      hasTouchTarget = false;
      if (isSelected) return InputResult::OverrideAndReturn;
    }
  }
  return GetUIStateBase()->OnTouchEnd(ray, screenPos);
}

// Clears the touched thing if it was not selected. Otherwise it would swallow the next tap.
void UIManager::ForgetTouchedTarget() {
  if (hasTouchTarget && !IsTutorialMode()) ClearActionTarget();
}

// Called when the player zooms or turns the view, or when a film begins, because the end of the first touch is not
// reported then.
void UIManager::LoseTouch() {
  HideLongPressWidget();
  ForgetTouchedTarget();
}

InputResult UIManager::OnZoom(float zoomRate) {
  LoseTouch();
  return GetUIStateBase()->OnZoom(zoomRate);
}

InputResult UIManager::OnRotate(float deltaAngle) {
  LoseTouch();
  return GetUIStateBase()->OnRotate(deltaAngle);
}

InputResult UIManager::OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                                  bool end1) {
  if (!WidgetManager::Instance().IsReady() || isItemDragging || IsCinematicMode()) {
    return InputResult::OverrideAndReturn;
  }
  // Two fingers forget the target only after a real drag, while OnZoom and OnRotate do so at once.
  ForgetTargetOfDrag();
  return GetUIStateBase()->OnTouchTwo(leftPos, rightPos, start0, start1, end0, end1);
}

void UIManager::SelectTarget(SceneObject* target) {
  DeselectObject();
  TryToUpdateSingleTargetSelection(target);
}

bool UIManager::TryToUpdateSingleTargetSelection(SceneObject* target) {
  currentActionTarget = target;
  Ray nowhere;
  // No finger is involved, so a ray without direction and a zero position are passed on instead of
  // a place on the screen.
  nowhere.direction = {};
  return TryToUpdateSingleTargetSelection(nowhere, {});
}

// Returns true if the target was clicked, acted on or selected. An effect takes the click before
// any actions are looked up. A single default action runs at once without marking the target;
// otherwise the target is marked and ActionCtrl takes over.
bool UIManager::TryToUpdateSingleTargetSelection(const Ray& ray, const Vector3& screenPos) {
  if (!GameManager::IsTownActive() || !currentActionTarget) return false;
  if (auto* effect = currentActionTarget->GetComponent<TouchableFX>()) {
    effect->OnClick();
    return true;
  }
  ActionState offer = ActionCtrl->QueryAvailableActions(ray, screenPos, currentActionTarget);
  if (offer == ActionState::Unavailable) {
    ClearActionTarget();
    return false;
  }
  if (offer == ActionState::RunAsDefault) {
    SetUserInteractionZoomRate();
    // A copy, not a reference into the list, so it stays usable if Run changes the available
    // actions.
    auto action = ActionCtrl->AvailableActions.front();
    action->Run();
    return true;
  }
  SceneObject* target = currentActionTarget.Get();
  if (IsAllowSelectedFX(target)) {
    SceneHelper::SelectVFX::Play(target);
    SwitchOutline(true);
    if (auto* overlay = target->GetComponent<OverlayObject>()) overlay->ShowSelectElement();
  }
  SetUserInteractionZoomRate();
  ActionCtrl->OnSelect(target);
  return true;
}

// Does nothing outside a town scene. Within one, the effect, the controller and the fishing mark
// are reset even if there is no target, so it can be called at any time.
void UIManager::DeselectObject(bool showElement) {
  if (!GameManager::IsTownScene()) return;
  SceneObject* target = currentActionTarget.Get();
  SceneHelper::SelectVFX::Stop(target, showElement);
  if (target) {
    if (auto* overlay = target->GetComponent<OverlayObject>()) overlay->HideSelectElement();
    SwitchOutline(false);
    ClearActionTarget();
  }
  ActionCtrl->OnDeselect();
  ClearFishingTarget();
}

// Without an argument, or for the current target, everything is deselected. For another thing only
// its effect stops, and the current selection stays.
void UIManager::DeselectTarget(SceneObject* target) {
  if (!target || currentActionTarget == target) {
    DeselectObject();
  } else {
    SceneHelper::SelectVFX::Stop(target);
  }
}

void UIManager::ClearActionTarget() {
  currentActionTarget = nullptr;
  hasTouchTarget = false;
  longTouchStart = false;
}

void UIManager::SelectTargetInJoystick(SceneObject* target) { currentActionTarget = target; }

// Keeps this field and the InputManager in step, so change the target only through here. nullptr
// lifts the restriction.
void UIManager::SetExclusiveTouchTarget(SceneObject* target) {
  exclusiveTouchTarget = target;
  InputManager::Instance().SetOnlyTarget(target);
}

void UIManager::ClearExclusiveTouchTarget() { SetExclusiveTouchTarget(nullptr); }

void UIManager::SetUserInteractionZoomRate() {
  auto& camera = GameManager::Scene->CameraController;
  if (!camera) return;
  float nearEnough = DataManager::Instance().IsOutdoor() ? GameConfig::Camera::ZoomOutRateForOutdoorUserInteraction
                                                         : GameConfig::Camera::ZoomOutRateForIndoorUserInteraction;
  // Only ever raises the rate: with a limit of 0.6, a rate of 0.4 becomes 0.6 and 0.8 is kept.
  if (camera->currentSetting.zoomRate.value < nearEnough) camera->SetZoomRate(nearEnough);
}

// Takes one stage per call, so it has to be called again and again while the finger is down. With
// limits of 0.3 and 1 second, the ring appears at the first call after 0.3, and the press is
// handled at the first one after 1.
void UIManager::WatchLongPress() {
  if (!currentActionTarget) {
    if (longPressUI) HideLongPressWidget();
    return;
  }
  double held = engine::Clock::RealTime() - InputManager::Instance().touchBeginAt;
  if (longTouchStart && held > GameConfig::UI::LongPressTimeForPlaceUI) {
    ShowLongPressWidget();
  } else if (longPressUI && held > GameConfig::UI::LongPressTimeForPlace) {
    // Hiding also resets both flags, so one touch is handled once.
    HideLongPressWidget();
    ActionCtrl->HandleLongPress(currentActionTarget.Get());
  }
}

void UIManager::ShowLongPressWidget() {
  if (auto* ring = WidgetManager::Instance().Show<LongPressWidget>()) {
    if (auto* follower = ring->GetComponent<TFollowObject>()) {
      follower->SetTarget(currentActionTarget.Get());
      follower->height = 0;
    }
  }
  // The stage changes even if the widget could not be shown, so the long press still takes effect.
  longTouchStart = false;
  longPressUI = true;
}

void UIManager::HideLongPressWidget() {
  if (longPressUI) WidgetManager::Instance().Hide(LongPressWidget::kID);
  longPressUI = false;
  longTouchStart = false;
}

SceneObject* UIManager::ItemDragMove(SceneObject* handle, bool harvestCrop) {
  if (!isItemDragging || !handle) return nullptr;
  engine::Vector2 place = handle->LocalPosition().XY();
  // The places on the way come first, so the targets join in the order in which the finger passed
  // them. Only the thing at the current place is returned.
  if (IsMultiTargetSelectionModeByDrag()) PassOverWay(harvestCrop);
  return PassOver(place, harvestCrop);
}

void UIManager::ItemDragRelease() {
  isItemDragging = false;
  if (!IsMultiTargetSelectionModeByDrag()) return;
  // The work is done on release, for all targets that PassOver has gathered.
  if (auto work = std::dynamic_pointer_cast<WorkStateBase>(GetUIStateBase())) work->TryAllTargets();
}

void UIManager::SetMoveTarget(const Vector3& position) {
  GridPos cell = MathFunctions::GetGridPosByPhysicPos(position);
  // A tap on a cell where nobody can walk also cancels the earlier target.
  if (!GridSystem::Instance().IsWalkable(DataManager::Instance().IsOutdoor(), cell.gridX, cell.gridY)) {
    return ClearMoveTarget();
  }
  // The marker is made once. ClearMoveTarget only hides it, and the next call uses it again.
  if (!touchMoveTarget) touchMoveTarget = SpawnMarker("FX_MoveTarget");
  if (!touchMoveTarget) return;
  Place(touchMoveTarget.Get(), position);
  touchMove = true;
}

void UIManager::ClearMoveTarget() {
  touchMove = false;
  if (touchMoveTarget) touchMoveTarget->SetActive(false);
}

PositionIndicator* UIManager::ShowPositionIndicator(engine::Vector2 logicPos) {
  if (!positionIndicator) positionIndicator = SpawnMarker("FX_PositionIndicator");
  if (!positionIndicator) return nullptr;
  Place(positionIndicator.Get(), MathFunctions::GetRayCastPhysicPosByLogicPos(logicPos, LayerDef::maskForGround));
  auto* indicator = positionIndicator->GetComponent<PositionIndicator>();
  if (indicator) indicator->Reset();
  return indicator;
}

void UIManager::HidePositionIndicator() {
  if (positionIndicator) positionIndicator->SetActive(false);
}

SceneObject* UIManager::SetFishingTarget(const Vector3& position) {
  if (!touchFishingTarget) {
    SceneObject* spot = SpawnMarker("FX_TargetFishingA01");
    if (!spot) return nullptr;
    GOHelper::GetOrAddComponent<Identity>(spot)->Set(InstanceID{IdentifierType::FishingSpot, 0, 0}, 0);
    GOHelper::GetOrAddComponent<TraitTouchable>(spot);
    // Remembered only once it has its identity and can be touched.
    touchFishingTarget = spot;
  }
  SceneObject* spot = touchFishingTarget.Get();
  Place(spot, position);
  // Starts from nothing and grows to full size, also when an existing mark is moved.
  spot->SetLocalScale({});
  engine::Tweens::Scale(spot, Vector3::One(), kFishingTargetSeconds).Ease(engine::EaseType::easeOutQuad);
  return spot;
}

void UIManager::ClearFishingTarget() {
  SceneObject* spot = touchFishingTarget.Get();
  // Forgotten before it shrinks. A SetFishingTarget during that half second then makes a new mark
  // instead of reusing one that is about to be destroyed.
  touchFishingTarget = nullptr;
  if (!spot) return;
  engine::Tweens::Cancel(spot);  // the mark may still be growing
  engine::Tweens::Scale(spot, {}, kFishingTargetSeconds).Ease(engine::EaseType::easeOutQuad).OnComplete([spot] {
    spot->Destroy();
  });
}
