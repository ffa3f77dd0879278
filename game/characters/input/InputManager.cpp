/*
 * Reads the current input device once per frame and passes touches and gestures to the listeners
 * in their order. A touch runs from ReportBegin(), which finds the object under the finger,
 * through MoveTo() to ReportEnd(), which sends "OnTouch" to that object if the finger has not left
 * it. touchBeginValid tells that the touch began in the town and not on the interface, and
 * ignoreTouchEvent silences the rest of a touch that a listener or a gesture has taken over.
 * Listeners may end the touch or destroy the scene, so both are checked again after calls to them.
 */
#include "game/characters/input/InputManager.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputDevices.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/InputListener.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/VFXTransparent.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTouchable.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Ray;
using engine::SceneObject;
using engine::Vector3;
using engine::Clock::RealTime;

namespace {

// A finger touches an area, not a single point.
constexpr float kFingerRadius = 0.1f;

// Touches pass through an object that has been made transparent, except in a tutorial.
bool IsSeenThrough(const SceneObject& object) {
  auto* effect = object.GetComponent<VFXTransparent>();
  return effect && effect->IsHidden() && !UIManager::Instance().IsTutorialMode();
}

SceneObject* IfTouchable(SceneObject* object) {
  auto* trait = object->GetComponent<TraitTouchable>();
  // An object without the trait is touchable; only a trait that is switched off prevents it.
  return trait && !trait->touchable ? nullptr : object;
}

// Things on the ground that the player can touch even if a character stands on them.
constexpr IdentifierType kLyingThings[] = {IdentifierType::Letter,    IdentifierType::LetterAdvert,
                                           IdentifierType::Package,   IdentifierType::DailyGift,
                                           IdentifierType::Shellfish, IdentifierType::TreasureBox};

// Returns a thing that lies at the person's feet, or nullptr. Things further away stay covered by the person.
SceneObject* FindAtFeet(const SceneObject& person, const Ray& ray, float distance, int layers) {
  constexpr float kReach = 1;
  for (const engine::RayHit& hit : engine::Physics::SphereCastAll(ray, kFingerRadius, distance, layers)) {
    SceneObject* thing = GOHelper::FindTouchableObject(hit.collider->object);
    auto* identity = thing ? thing->GetComponent<Identity>() : nullptr;
    if (!identity || !std::ranges::count(kLyingThings, identity->ID().Type())) continue;
    Vector3 apart = thing->Position() - person.Position();
    // Compares the distance on the ground only, so the height of the thing does not matter.
    if (std::hypot(apart.x, apart.z) < kReach) return thing;
  }
  return nullptr;
}

// Returns a finger's way in pixels of a screen that is 720 pixels high. On a sharper one, a tap with a trembling finger
// would otherwise count as a drag.
float Way(const Vector3& from, const Vector3& to) {
  // On a screen 1440 pixels high, 20 pixels count as 10.
  return Distance(from, to) * 720 / static_cast<float>(engine::Screen::Height());
}

void LetInterfaceListen(bool on) {
  for (engine::EventCamera* camera : engine::EventCamera::All()) {
    camera->useMouse = camera->useTouch = camera->useKeyboard = camera->useController = on;
  }
}

}  // namespace

InputManager::InputManager()
    : raycastLayerMask(LayerDef::maskForTouch), lastGUIInputTime(RealTime()), lastInputTime(RealTime()) {
  Init();
}

InputManager::~InputManager() = default;

void InputManager::Init() {
  if (engine::Device::Describe().IsHandheld) {
    currentDevice = std::make_unique<InputTouch>();
  } else {
    currentDevice = std::make_unique<InputMouse>();
  }
}

bool InputManager::AddInputListener(InputListener& listener, bool high) {
  // A listener that is already in the list keeps its place, even if it now asks for the front.
  if (std::ranges::find(listeners, &listener) != listeners.end()) return false;
  // Listeners at the front are asked first, and the latest one added there comes before the
  // earlier ones.
  listeners.insert(high ? listeners.begin() : listeners.end(), &listener);
  return true;
}

void InputManager::RemoveInputListener(InputListener& listener) { std::erase(listeners, &listener); }

bool InputManager::Dispatch(const std::function<InputResult(InputListener&)>& tell) {
  // Uses an index, because listeners may be added and removed during the calls.
  for (std::size_t i = 0; i < listeners.size(); ++i) {
    InputResult result = tell(*listeners[i]);
    // The first answer other than Fallback ends the round. Only OverrideAndReturn gives false,
    // which tells the caller to stop; an empty list or nothing but Fallback gives true.
    if (result != InputResult::Fallback) return result != InputResult::OverrideAndReturn;
  }
  return true;
}

void InputManager::Update() {
  // A Ref, because a listener may end the scene and so destroy the camera.
  engine::Ref<engine::Camera> camera = GameManager::Scene->MainCamera();
  if (!camera || UIManager::Instance().IsCinematicMode()) return;
  // Two fingers are reported first, and a listener that overrides them ends the input of this
  // frame.
  if (!ReportTwoFingers() || !camera) return;
  // A slow frame may contain the end of one tap and the beginning of the next.
  const bool isNextDown = currentDevice->TouchEnd(*camera) && currentDevice->TouchInputRay(*camera);
  // Reports the end of the old touch before ReportBegin() overwrites its state. The last line of
  // this function then skips the end, which would otherwise be reported again for the new touch.
  if (isNextDown && touchBeginValid) ReportEnd(camera);
  // Stops here if the new touch is on the interface, so it neither zooms nor turns the camera.
  if (!camera || !ReportBegin(*camera)) return;
  if (auto rate = currentDevice->TouchZoom()) {
    if (!ReportGesture([&](InputListener& listener) { return listener.OnZoom(*rate); })) return;
  }
  if (auto angle = currentDevice->TouchRotate()) {
    if (!ReportGesture([&](InputListener& listener) { return listener.OnRotate(*angle); })) return;
  }
  if (touchBeginValid && camera) ReportMove(*camera);
  if (touchBeginValid && camera && !isNextDown) ReportEnd(camera);
}

bool InputManager::ReportTwoFingers() {
  auto two = currentDevice->TouchTwo();
  if (!two) return true;
  // Counts as activity for IsIdle() before the listeners are asked, whatever they answer.
  lastInputTime = RealTime();
  return Dispatch([&](InputListener& listener) {
    return listener.OnTouchTwo(two->pos0, two->pos1, two->begin0, two->begin1, two->end0, two->end1);
  });
}

bool InputManager::ReportBegin(const engine::Camera& camera) {
  auto touch = currentDevice->TouchBegin(camera);
  // True, because a frame without a new touch still has moves, gestures and ends to report.
  if (!touch) return true;
  // Stays false until the next touch begins or SetTouchBeginValid() is called, so dragging from a
  // button into the town does nothing there.
  touchBeginValid = !CheckOverUI();
  if (!touchBeginValid) return false;
  lastInputTime = touchBeginAt = RealTime();
  ignoreTouchEvent = false;
  touchDragPos = lastTouchDragPos = touch->screenPos;
  touchDragDistance = 0;
  // Held as a Ref, because one listener may destroy the object before the next is told of it.
  engine::Ref<SceneObject> hit = FindTouched(touch->ray, touch->screenPos);
  selectedObject = hit;
  auto tell = [&](InputListener& listener) { return listener.OnTouchBegin(hit.Get(), touch->ray, touch->screenPos); };
  // The listener has taken the touch, so its moves and its end are not reported. The rest of the
  // frame goes on.
  if (!Dispatch(tell)) ignoreTouchEvent = true;
  return true;
}

bool InputManager::ReportGesture(const std::function<InputResult(InputListener&)>& tell) {
  lastInputTime = RealTime();
  if (!Dispatch(tell)) return false;
  // A touch that became a zoom or a turn is no tap any more: the selection is dropped, and the
  // rest of the touch is ignored until a new one begins.
  ResetTouch();
  ignoreTouchEvent = true;
  return true;
}

void InputManager::ReportMove(const engine::Camera& camera) {
  if (auto touch = currentDevice->TouchMove(camera)) MoveTo(touch->ray, touch->screenPos);
}

void InputManager::MoveTo(const Ray& ray, const Vector3& screenPos) {
  if (ignoreTouchEvent) return;
  lastInputTime = RealTime();
  // Comes before Dispatch(), so that the drag distances are up to date when the listeners are
  // told.
  DragTo(screenPos);
  // Once the finger leaves the object, the selection is gone for this touch, and coming back does
  // not restore it.
  if (selectedObject && selectedObject != FindTouched(ray, screenPos)) selectedObject = nullptr;
  if (!Dispatch([&](InputListener& listener) { return listener.OnTouchMove(ray, screenPos); })) ignoreTouchEvent = true;
}

void InputManager::ReportEnd(const engine::Ref<engine::Camera>& camera) {
  auto touch = currentDevice->TouchEnd(*camera);
  if (!touch) return;
  // A slow frame may contain a whole drag with its end, which must not count as a tap.
  constexpr float kDragDistance = GameConfig::Camera::TranslationMinDistance;
  float step = Way(touchDragPos, touch->screenPos);
  // A step of 0 means that this position has been handled, so no second move is sent for it.
  if (step > 0 && touchDragDistance + step > kDragDistance) MoveTo(touch->ray, touch->screenPos);
  if (!touchBeginValid || !camera) return;  // a listener has ended the touch or the scene
  lastInputTime = RealTime();
  if (auto& controller = GameManager::Scene->CameraController) {
    // Comes before the check of ignoreTouchEvent, because the camera has to learn of the end of an
    // ignored touch too.
    controller->UnboostSpeed();
    // Moves the camera now, because the next touch stops it before it has followed the finger.
    bool isNextDown = currentDevice->TouchInputRay(*camera).has_value();
    if (isNextDown && touchDragDistance > kDragDistance) controller->UpdateCamera(engine::Clock::DeltaTime());
  }
  if (ignoreTouchEvent) return;
  // If MoveTo() has just handled this position, the way added here is 0 and nothing is counted
  // twice.
  DragTo(touch->screenPos);
  // A listener that overrides the end also prevents "OnTouch", and the state of the touch is kept.
  if (!Dispatch([&](InputListener& listener) { return listener.OnTouchEnd(touch->ray, touch->screenPos); })) return;
  // Checked only now, because a listener may have destroyed the object or reset the touch.
  if (selectedObject) selectedObject->SendMessage("OnTouch");
  ResetTouch();
}

void InputManager::DragTo(const Vector3& screenPos) {
  lastTouchDragPos = std::exchange(touchDragPos, screenPos);
  touchDragDeltaDistance = Way(lastTouchDragPos, screenPos);
  // Adds up the whole way and not the distance from the start, so a finger that circles back to
  // its first place has still dragged.
  touchDragDistance += touchDragDeltaDistance;
}

// Leaves touchBeginValid and ignoreTouchEvent alone; callers that want to end or silence the touch
// set them as well.
void InputManager::ResetTouch() {
  selectedObject = nullptr;
  touchDragDistance = touchDragDeltaDistance = 0;
  touchBeginAt = 0;
  touchDragPos = lastTouchDragPos = {};
}

// Lets a touch count that began on the interface or was ignored: from now on its moves and its end
// are reported.
void InputManager::SetTouchBeginValid() {
  touchBeginValid = true;
  ignoreTouchEvent = false;
}

void InputManager::UnloadTown(bool) {
  ResetTouch();
  touchBeginValid = false;
}

// The target is preferred over whatever covers it. While one is set, FindTouched() does not look
// for signs, and a null target brings them back.
void InputManager::SetParams(SceneObject* target, float distance, std::uint32_t layerMask) {
  raycastTarget = target;
  raycastDistance = distance;
  raycastLayerMask = layerMask;
}

static bool Hits(const engine::Ref<SceneObject>& target, const Ray& ray, float distance) {
  // The colliders of children count too, and a target that is empty or destroyed is never hit.
  return target && std::ranges::any_of(target->GetComponentsInChildren<engine::Collider>(),
                                       [&](auto* collider) { return !!collider->Raycast(ray, distance); });
}

// A touch of the sign above a thing counts as a touch of the thing.
SceneObject* InputManager::FindTouched(const Ray& ray, const Vector3& screenPos) const {
  // This target comes before signs and before anything that stands in front of it. If it is not
  // touchable, the touch hits nothing.
  if (Hits(onlyTarget_, ray, raycastDistance)) return IfTouchable(onlyTarget_.Get());
  SceneObject* marked = raycastTarget ? nullptr : TFollowObject::FindTargetOfSign(screenPos.XY());
  SceneObject* owner = marked ? GOHelper::FindTouchableObject(marked) : nullptr;
  return owner ? IfTouchable(owner) : GetRaycastHitObject(ray);
}

SceneObject* InputManager::GetRaycastHitObject(const Ray& ray) const {
  return GetRaycastHitObject(ray, raycastDistance);
}

SceneObject* InputManager::GetRaycastHitObject(const Ray& ray, float distance) const {
  // Follows the ray from hit to hit until something touchable stops it or the distance is used up.
  // It goes on behind objects that are seen through and those without a touchable owner.
  for (Ray rest = ray; distance > 0;) {
    if (Hits(raycastTarget, rest, distance)) return IfTouchable(raycastTarget.Get());
    auto hit = engine::Physics::SphereCast(rest, kFingerRadius, distance, static_cast<int>(raycastLayerMask));
    if (!hit) break;
    if (!IsSeenThrough(*hit.collider->object)) {
      if (SceneObject* owner = GOHelper::FindTouchableObject(hit.collider->object)) {
        bool isPerson = owner->GetComponent<CharacterBase>();
        SceneObject* thing =
            isPerson ? FindAtFeet(*owner, rest, distance, static_cast<int>(raycastLayerMask)) : nullptr;
        // An owner that is switched off ends the search with nullptr, so things behind it cannot
        // be touched through it.
        return IfTouchable(thing ? thing : owner);
      }
    }
    // Starts again a little behind the hit, so that the next cast does not find the same surface.
    // With 100 units left and a hit 30 units along a ray of unit direction, the next cast starts
    // at 31 and has 69 left.
    Vector3 behind = hit.point + rest.direction;
    distance -= Distance(rest.origin, behind);
    rest.origin = behind;
  }
  return nullptr;
}

bool InputManager::CheckOverUI() {
  auto* eventCamera = engine::EventCamera::Current();
  auto touch =
      eventCamera && eventCamera->Camera() ? currentDevice->TouchInputRay(*eventCamera->Camera()) : std::nullopt;
  // Without an event camera, or with no pointer down, the touch counts as one in the town.
  if (!touch || !engine::InterfaceInput::ObjectAt(touch->screenPos.XY())) return false;
  lastGUIInputTime = RealTime();
  return true;
}

bool InputManager::IsIdle(float idlePeriod) const {
  // Both times start at the creation of this object, so the player is not idle right after the
  // start. The later one counts, whether it was on the interface or in the town.
  return RealTime() - std::max(lastGUIInputTime, lastInputTime) > idlePeriod;
}

void InputManager::Enable2DInput() { LetInterfaceListen(true); }
void InputManager::EnableAllInput() { LetInterfaceListen(true); }
void InputManager::Disable2DInput() { LetInterfaceListen(false); }

void InputManager::SwitchUICameraEnabledForDebugPanel(bool isEnable) {
  if (isEnable) {
    auto cameras = engine::EventCamera::All();
    // Remembers which cameras are switched off, so that the same ones are switched on again later.
    // A call with false before any with true finds an empty list and does nothing.
    tempUiCameraList.assign(cameras.rbegin(), cameras.rend());
  }
  for (auto& camera : tempUiCameraList) {
    // A camera may have been destroyed while the panel was open.
    if (camera) camera->SetEnabled(!isEnable);
  }
}
