/*
 * Turns touches on a bar into values. Start() puts a SliderHandle on each part that has a collider
 * of its own, and the handle forwards presses and drags to the slider. There PartUnderFinger()
 * finds the finger's place along the bar, ValueAt() turns that into a value, and SetValue() of the
 * base class stores and shows it.
 */
#include "engine/widgets/controls/Slider.h"

#include "engine/physics/ColliderBase.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"

namespace engine {

template <class Declaration>
void Slider::Declare(Declaration& type) {
  type.Field("onDragFinished", &Slider::onDragFinished);
  type.Operation("OnPress", &Slider::OnPress);
  type.Operation("OnDrag", &Slider::OnDrag);
}

static const Declares<Slider, ProgressBar> declaredSlider("Slider", [](auto& type) { Slider::Declare(type); });
static const Declares<SliderHandle> declaredHandle("SliderHandle", [](auto& type) {
  type.Field("slider", &SliderHandle::slider);
  type.Operation("OnPress", &SliderHandle::OnPress);
  type.Operation("OnDrag", &SliderHandle::OnDrag);
});

void SliderHandle::OnPress(bool isPressed) {
  if (slider) slider->OnPress(isPressed);
}
void SliderHandle::OnDrag(Vector2 pixels) {
  if (slider) slider->OnDrag(pixels);
}

void Slider::Start() {
  SceneObject* parts[] = {foreground ? foreground->object : nullptr, background ? background->object : nullptr,
                          thumb.Get()};
  for (SceneObject* part : parts) {
    // The slider's own object needs no handle, because the slider receives its touches itself.
    if (!part || part == object || !part->GetComponent<ColliderBase>()) continue;
    // A handle that is already there keeps the slider it was given.
    if (!part->GetComponent<SliderHandle>()) part->AddComponent<SliderHandle>()->slider = this;
  }
}

// Ends the drag without raising onDragFinished. The release that follows is then ignored, because
// it changes nothing.
void Slider::OnDisable() { isPressed_ = false; }

float Slider::PartUnderFinger() const {
  const InterfaceTouch* touch = InterfaceInput::Current();
  EventCamera* camera = EventCamera::Current();
  const Widget* way = background ? background.Get() : foreground.Get();
  if (!touch || !camera || !way) return Value();
  Vector3 world = camera->Camera()->ScreenToWorld({touch->position.x, touch->position.y, camera->Camera()->nearClip});
  Vector2 place = way->object->PointToLocal(world).XY();
  Rect area = way->Area();
  float length = IsHorizontal() ? area.width : area.height;
  if (length <= 0) return Value();
  // The result is not clamped, because SetValue() does that. On an area from -100 with width 200,
  // a finger at 50 gives 150 / 200 = 0.75, or 0.25 if the bar is inverted.
  float part = (IsHorizontal() ? place.x - area.x : place.y - area.y) / length;
  return IsInverted() ? 1 - part : part;
}

void Slider::OnPress(bool isPressed) {
  const InterfaceTouch* touch = InterfaceInput::Current();
  // Repeated presses and releases without a press are dropped, so onDragFinished comes at most
  // once for each press.
  if (isPressed == isPressed_ || (isPressed && !IsActiveAndEnabled()) || !touch) return;
  isPressed_ = isPressed;
  if (!isPressed) return onDragFinished.Raise(Ref<Component>(this));
  // A touched thumb keeps its distance from the finger. If the bar is touched elsewhere, the thumb jumps to the finger.
  bool isOnThumb = thumb && touch->pressed && touch->pressed->IsChildOf(thumb.Get());
  float part = PartUnderFinger();
  grabbedAt_ = isOnThumb ? part - Value() : 0;
  if (!isOnThumb) SetValue(ValueAt(part));
}

// The step is not used. The value follows from the finger's present place, so steps lost to
// rounding or clamping do not add up.
void Slider::OnDrag(Vector2 /*pixels*/) {
  if (isPressed_ && IsActiveAndEnabled()) SetValue(ValueAt(PartUnderFinger() - grabbedAt_));
}

}  // namespace engine
