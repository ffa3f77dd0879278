#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/device/Input.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Action.h"

#include <optional>

// Turns touches and keys on an object into streams. Each stream is created when it is first asked for, and completes
// when the object is destroyed. While the collider is disabled, only drags that began on the object are reported.
class ObservableUIEventTrigger final : public engine::Component {
 public:
  using Unit = engine::Unit;
  template <class T>
  using StreamOf = std::optional<engine::Stream<T>>;

  template <class T>
  engine::Observable<T> AsObservable(StreamOf<T> ObservableUIEventTrigger::* stream) {
    if (!(this->*stream)) (this->*stream).emplace();
    return *(this->*stream);
  }
  // Sends a click only after the player has confirmed it by a second one. With `confirmActivator`, the second click is
  // only needed while that returns true.
  engine::Observable<Unit> OnClickWithConfirmAsObservable(Core::Func<bool> confirmActivator);

  void OnSubmit() { Tell(onSubmit); }
  void OnClick() { Tell(onClick); }
  void OnClickWithConfirm() { Tell(onClickWithConfirm); }
  void OnDoubleClick() { Tell(onDoubleClick); }
  void OnHover(bool isOver) { Tell(onHover, isOver); }
  void OnPress(bool isPressed) { Tell(onPress, isPressed); }
  void OnSelect(bool isSelected) { Tell(onSelect, isSelected); }
  void OnScroll(float delta) { Tell(onScroll, delta); }
  void OnDragStart() { TellAlways(onDragStart); }
  void OnDrag(engine::Vector2 delta) { TellAlways(onDrag, delta); }
  void OnDragOver() { Tell(onDragOver); }
  void OnDragOut() { Tell(onDragOut); }
  void OnDragEnd() { TellAlways(onDragEnd); }
  void OnDrop(engine::SceneObject* dropped) { Tell(onDrop, engine::Ref<engine::SceneObject>(dropped)); }
  void OnKey(int key) { Tell(onKey, static_cast<engine::Input::Key>(key)); }
  void OnTooltip(bool isShown) { Tell(onTooltip, isShown); }

  void OnDestroy() override { RaiseOnCompletedOnDestroy(); }
  void RaiseOnCompletedOnDestroy();
  bool isColliderEnabled() const;

  StreamOf<Unit> onSubmit, onClick, onClickWithConfirm, onDoubleClick;
  StreamOf<bool> onHover, onPress, onSelect;
  StreamOf<float> onScroll;
  StreamOf<Unit> onDragStart;
  StreamOf<engine::Vector2> onDrag;
  StreamOf<Unit> onDragOver, onDragOut, onDragEnd;
  StreamOf<engine::Ref<engine::SceneObject>> onDrop;
  StreamOf<engine::Input::Key> onKey;
  StreamOf<bool> onTooltip;

 private:
  template <class T>
  static void TellAlways(StreamOf<T>& stream, const T& value = {}) {
    if (stream) stream->Send(value);
  }
  template <class T>
  void Tell(StreamOf<T>& stream, const T& value = {}) {
    if (stream && isColliderEnabled()) stream->Send(value);
  }
};
