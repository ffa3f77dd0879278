/*
 * Offers the events of widgets and touched elements as observable streams. The two families of Of
 * do the common work: they get or add the trigger component on the element's object and take from
 * it the stream that a pointer to member selects, so callers need not set up a trigger first.
 * Clicks with confirmation and the streams of input fields go to their triggers directly, because
 * they pass on an extra argument. A null element gives an empty stream throughout, so callers may
 * pass a missing one.
 */
#include "game/ui/framework/ObservableTriggerExtensions.h"

#include "engine/widgets/InputField.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/ObservableUIEventTrigger.h"
#include "game/ui/framework/ObservableUIInputTrigger.h"
#include "game/ui/framework/TObservableWidgetEventTrigger.h"
#include "game/ui/framework/WidgetBaseEx.h"

#include <utility>

namespace ObservableTriggerExtensions {

using Trigger = TObservableWidgetEventTrigger;
using UnitObservable = engine::Observable<engine::Unit>;

// `stream` points to a member function of the trigger, which is called on the component found or
// added. One helper thus serves both kinds of widget, since a WidgetBaseEx is passed on as a
// WidgetBase.
static UnitObservable Of(WidgetBase* widget, UnitObservable (Trigger::*stream)()) {
  if (!widget) return UnitObservable::Empty();
  return (GOHelper::GetOrAddComponent<Trigger>(widget->object)->*stream)();
}

UnitObservable OnShowAsObservable(WidgetBase* widget) { return Of(widget, &Trigger::OnShowAsObservable); }
UnitObservable OnHideAsObservable(WidgetBase* widget) { return Of(widget, &Trigger::OnHideAsObservable); }
// The streams for expanding, shrinking and updating the view ask for a WidgetBaseEx, so passing a
// plain WidgetBase does not compile, although Of itself would take one.
UnitObservable OnBeginExpandAsObservable(WidgetBaseEx* widget) {
  return Of(widget, &Trigger::OnBeginExpandAsObservable);
}
UnitObservable OnEndExpandAsObservable(WidgetBaseEx* widget) { return Of(widget, &Trigger::OnEndExpandAsObservable); }
UnitObservable OnBeginShrinkAsObservable(WidgetBaseEx* widget) {
  return Of(widget, &Trigger::OnBeginShrinkAsObservable);
}
UnitObservable OnEndShrinkAsObservable(WidgetBaseEx* widget) { return Of(widget, &Trigger::OnEndShrinkAsObservable); }
UnitObservable OnUpdateViewAsObservable(WidgetBaseEx* widget) { return Of(widget, &Trigger::OnUpdateViewAsObservable); }

using Touches = ObservableUIEventTrigger;

// Here the pointer selects a data member, and T follows from the type of that stream: bool for
// onHover, float for onScroll, Vector2 for onDrag. AsObservable receives the pointer itself, so
// the trigger decides how to reach the stream.
template <class T>
static engine::Observable<T> Of(engine::SceneObject* element, Touches::StreamOf<T> Touches::* stream) {
  if (!element) return engine::Observable<T>::Empty();
  return GOHelper::GetOrAddComponent<Touches>(element)->AsObservable(stream);
}
// Reduces a component to its object and leaves the null check to the version above, which
// therefore has to be declared first. A component and its object lead to the same trigger.
template <class T>
static engine::Observable<T> Of(engine::Component* element, Touches::StreamOf<T> Touches::* stream) {
  return Of(element ? element->object : nullptr, stream);
}

// This and the following functions come in pairs, one for a component and one for an object. A new
// event needs both, and both have to name the same stream.
engine::Observable<engine::Unit> OnClickAsObservable(engine::Component* element) {
  return Of(element, &Touches::onClick);
}
engine::Observable<engine::Unit> OnClickAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onClick);
}
engine::Observable<engine::Unit> OnDoubleClickAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDoubleClick);
}
engine::Observable<engine::Unit> OnDoubleClickAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDoubleClick);
}
engine::Observable<bool> OnHoverAsObservable(engine::Component* element) { return Of(element, &Touches::onHover); }
engine::Observable<bool> OnHoverAsObservable(engine::SceneObject* element) { return Of(element, &Touches::onHover); }
engine::Observable<bool> OnPressAsObservable(engine::Component* element) { return Of(element, &Touches::onPress); }
engine::Observable<bool> OnPressAsObservable(engine::SceneObject* element) { return Of(element, &Touches::onPress); }
engine::Observable<bool> OnSelectAsObservable(engine::Component* element) { return Of(element, &Touches::onSelect); }
engine::Observable<bool> OnSelectAsObservable(engine::SceneObject* element) { return Of(element, &Touches::onSelect); }
engine::Observable<float> OnScrollAsObservable(engine::Component* element) { return Of(element, &Touches::onScroll); }
engine::Observable<float> OnScrollAsObservable(engine::SceneObject* element) { return Of(element, &Touches::onScroll); }
engine::Observable<engine::Unit> OnDragStartAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDragStart);
}
engine::Observable<engine::Unit> OnDragStartAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDragStart);
}
// Only the drag itself carries a Vector2; its start and end, like dragging over and out, are bare
// signals.
engine::Observable<engine::Vector2> OnDragAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDrag);
}
engine::Observable<engine::Vector2> OnDragAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDrag);
}
engine::Observable<engine::Unit> OnDragOverAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDragOver);
}
engine::Observable<engine::Unit> OnDragOverAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDragOver);
}
engine::Observable<engine::Unit> OnDragOutAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDragOut);
}
engine::Observable<engine::Unit> OnDragOutAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDragOut);
}
engine::Observable<engine::Unit> OnDragEndAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDragEnd);
}
engine::Observable<engine::Unit> OnDragEndAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDragEnd);
}
// The value is a Ref and not a bare pointer, so a subscriber that keeps it can test whether the
// object still exists.
engine::Observable<engine::Ref<engine::SceneObject>> OnDropAsObservable(engine::Component* element) {
  return Of(element, &Touches::onDrop);
}
engine::Observable<engine::Ref<engine::SceneObject>> OnDropAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onDrop);
}
engine::Observable<engine::Input::Key> OnKeyAsObservable(engine::Component* element) {
  return Of(element, &Touches::onKey);
}
engine::Observable<engine::Input::Key> OnKeyAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onKey);
}
engine::Observable<bool> OnTooltipAsObservable(engine::Component* element) { return Of(element, &Touches::onTooltip); }
engine::Observable<bool> OnTooltipAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onTooltip);
}
// These two give a bare signal from the touch trigger. The overload for an InputField further down
// gives a string from another trigger. The declared type of the pointer decides: a field passed as
// a Component* ends up here.
engine::Observable<engine::Unit> OnSubmitAsObservable(engine::Component* element) {
  return Of(element, &Touches::onSubmit);
}
engine::Observable<engine::Unit> OnSubmitAsObservable(engine::SceneObject* element) {
  return Of(element, &Touches::onSubmit);
}

UnitObservable OnClickWithConfirmAsObservable(engine::SceneObject* element, Core::Func<bool> confirmActivator) {
  // Without an element, `confirmActivator` is dropped and never called.
  if (!element) return UnitObservable::Empty();
  return GOHelper::GetOrAddComponent<Touches>(element)->OnClickWithConfirmAsObservable(std::move(confirmActivator));
}
UnitObservable OnClickWithConfirmAsObservable(engine::Component* element, Core::Func<bool> confirmActivator) {
  // The function is moved on, not copied, and the object's version does the null check.
  return OnClickWithConfirmAsObservable(element ? element->object : nullptr, std::move(confirmActivator));
}

engine::Observable<std::string> OnSubmitAsObservable(engine::InputField* field) {
  if (!field) return engine::Observable<std::string>::Empty();
  // The trigger sits on the field's object, but the field is passed along too, so that the trigger
  // knows which input field to observe.
  return GOHelper::GetOrAddComponent<ObservableUIInputTrigger>(field->object)->OnSubmitAsObservable(field);
}
engine::Observable<std::string> OnChangeAsObservable(engine::InputField* field) {
  if (!field) return engine::Observable<std::string>::Empty();
  // Uses the same type of trigger on the same object as OnSubmitAsObservable, so a field that is
  // observed for both needs no second kind of component.
  return GOHelper::GetOrAddComponent<ObservableUIInputTrigger>(field->object)->OnChangeAsObservable(field);
}

}  // namespace ObservableTriggerExtensions
