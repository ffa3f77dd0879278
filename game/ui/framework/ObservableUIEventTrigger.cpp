/*
 * Registers the trigger's handlers by name and holds its longer methods: the setup of confirmed
 * clicks, the completion of the streams and the collider test. Messages arrive at the handlers,
 * which pass them to a stream if somebody has asked for it.
 */
#include "game/ui/framework/ObservableUIEventTrigger.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"

#include <utility>

using Trigger = ObservableUIEventTrigger;

static const engine::Declares<Trigger> declaredTrigger("ObservableUIEventTrigger", [](auto& type) {
  type.Operation("OnSubmit", &Trigger::OnSubmit);
  type.Operation("OnClick", &Trigger::OnClick);
  // OnClickWithConfirmAsObservable() adds its listener by this string, so both must be changed
  // together.
  type.Operation("OnClickWithConfirm", &Trigger::OnClickWithConfirm);
  type.Operation("OnDoubleClick", &Trigger::OnDoubleClick);
  type.Operation("OnHover", &Trigger::OnHover);
  type.Operation("OnPress", &Trigger::OnPress);
  type.Operation("OnSelect", &Trigger::OnSelect);
  type.Operation("OnScroll", &Trigger::OnScroll);
  type.Operation("OnDragStart", &Trigger::OnDragStart);
  type.Operation("OnDrag", &Trigger::OnDrag);
  type.Operation("OnDragOver", &Trigger::OnDragOver);
  type.Operation("OnDragOut", &Trigger::OnDragOut);
  type.Operation("OnDragEnd", &Trigger::OnDragEnd);
  type.Operation("OnDrop", &Trigger::OnDrop);
  type.Operation("OnKey", &Trigger::OnKey);
  type.Operation("OnTooltip", &Trigger::OnTooltip);
});

// Only the first call wires up the button. Later calls return the same stream, so the listener is
// not added twice.
engine::Observable<engine::Unit> Trigger::OnClickWithConfirmAsObservable(Core::Func<bool> confirmActivator) {
  if (onClickWithConfirm) return *onClickWithConfirm;
  onClickWithConfirm.emplace();
  auto* touch = GOHelper::GetOrAddComponent<engine::EventTrigger>(object);
  // The fresh event drops the click listeners that were there before, which leaves the confirmed
  // click as the only one.
  touch->onClick = engine::Event();
  touch->onClick.Add(this, "OnClickWithConfirm");
  GOHelper::GetOrAddComponent<TDoubleClickButton>(object)->shouldConfirmOnClick = std::move(confirmActivator);
  // Must follow Add, because CheckUpdate is declared to take over the clicks listed by then.
  TDoubleClickButton::CheckUpdate(object);
  return *onClickWithConfirm;
}

void Trigger::RaiseOnCompletedOnDestroy() {
  // The streams carry different types, so a generic lambda takes them as a pack. Streams nobody
  // asked for are empty and skipped.
  auto complete = [](auto&... streams) { ((streams ? streams->Complete() : void()), ...); };
  complete(onSubmit, onClick, onClickWithConfirm, onDoubleClick, onHover, onPress, onSelect, onScroll, onDragStart,
           onDrag, onDragOver, onDragOut, onDragEnd, onDrop, onKey, onTooltip);
}

bool Trigger::isColliderEnabled() const {
  // A Collider decides alone: if it is disabled, the answer is false even with an enabled
  // Collider2D. With neither, the answer is false too, and Tell() sends nothing.
  if (auto* collider = GetComponent<engine::Collider>()) return collider->IsEnabled();
  auto* collider = GetComponent<engine::Collider2D>();
  return collider && collider->IsEnabled();
}
