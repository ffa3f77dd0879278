/*
 * Declares the functions through which interface code listens to widgets, touchable elements and
 * input fields. A caller passes the object and subscribes to the returned Observable, whose type
 * tells what a message carries: Unit for a bare event, otherwise a value such as a flag, a number
 * or a text. Each element stream comes as a pair, for a Component and for a SceneObject, and the
 * static type of the pointer chooses between them. A bare nullptr is therefore ambiguous for these
 * pairs and does not compile.
 */
#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/device/Input.h"
#include "engine/reactive/Observable.h"
#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <string>

namespace engine {
// The signatures only name these classes, so their definitions are not needed here. A file that
// passes a pointer to a derived class must include that class, or the conversion to its base does
// not compile.
class Component;
class InputField;
class SceneObject;
}  // namespace engine

class WidgetBase;
class WidgetBaseEx;

// Streams of what happens to a widget and of what the player does to it. If the widget is nullptr, the stream completes
// at once.
namespace ObservableTriggerExtensions {

engine::Observable<engine::Unit> OnShowAsObservable(WidgetBase* widget);
engine::Observable<engine::Unit> OnHideAsObservable(WidgetBase* widget);
engine::Observable<engine::Unit> OnBeginExpandAsObservable(WidgetBaseEx* widget);
engine::Observable<engine::Unit> OnEndExpandAsObservable(WidgetBaseEx* widget);
engine::Observable<engine::Unit> OnBeginShrinkAsObservable(WidgetBaseEx* widget);
engine::Observable<engine::Unit> OnEndShrinkAsObservable(WidgetBaseEx* widget);
engine::Observable<engine::Unit> OnUpdateViewAsObservable(WidgetBaseEx* widget);

// Touches and keys on an element with a collider.
engine::Observable<engine::Unit> OnClickAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnClickAsObservable(engine::SceneObject* element);
engine::Observable<engine::Unit> OnDoubleClickAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnDoubleClickAsObservable(engine::SceneObject* element);
// True when the pointer comes over the element, false when it leaves.
engine::Observable<bool> OnHoverAsObservable(engine::Component* element);
engine::Observable<bool> OnHoverAsObservable(engine::SceneObject* element);
engine::Observable<bool> OnPressAsObservable(engine::Component* element);
engine::Observable<bool> OnPressAsObservable(engine::SceneObject* element);
engine::Observable<bool> OnSelectAsObservable(engine::Component* element);
engine::Observable<bool> OnSelectAsObservable(engine::SceneObject* element);
engine::Observable<float> OnScrollAsObservable(engine::Component* element);
engine::Observable<float> OnScrollAsObservable(engine::SceneObject* element);
// ObservableUIEventTrigger sends drag start, drag and drag end even while the collider is
// disabled, so a drag that is under way still gets its end. It holds back drag over and drag out
// in that case.
engine::Observable<engine::Unit> OnDragStartAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnDragStartAsObservable(engine::SceneObject* element);
engine::Observable<engine::Vector2> OnDragAsObservable(engine::Component* element);
engine::Observable<engine::Vector2> OnDragAsObservable(engine::SceneObject* element);
engine::Observable<engine::Unit> OnDragOverAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnDragOverAsObservable(engine::SceneObject* element);
engine::Observable<engine::Unit> OnDragOutAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnDragOutAsObservable(engine::SceneObject* element);
engine::Observable<engine::Unit> OnDragEndAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnDragEndAsObservable(engine::SceneObject* element);
engine::Observable<engine::Ref<engine::SceneObject>> OnDropAsObservable(engine::Component* element);
engine::Observable<engine::Ref<engine::SceneObject>> OnDropAsObservable(engine::SceneObject* element);
// ObservableUIEventTrigger casts the key from an int without a range check.
engine::Observable<engine::Input::Key> OnKeyAsObservable(engine::Component* element);
engine::Observable<engine::Input::Key> OnKeyAsObservable(engine::SceneObject* element);
engine::Observable<bool> OnTooltipAsObservable(engine::Component* element);
engine::Observable<bool> OnTooltipAsObservable(engine::SceneObject* element);
// An engine::InputField* selects the overload further down and yields the text. The same field
// passed as a Component* lands here and yields a bare Unit.
engine::Observable<engine::Unit> OnSubmitAsObservable(engine::Component* element);
engine::Observable<engine::Unit> OnSubmitAsObservable(engine::SceneObject* element);
// Sends a click only after the player has confirmed it by a second one. With `confirmActivator`, the second click is
// only needed while that returns true.
engine::Observable<engine::Unit> OnClickWithConfirmAsObservable(engine::Component* element,
                                                                Core::Func<bool> confirmActivator = {});
// ObservableUIEventTrigger hands the function to the button on the first request for an object and
// ignores those of later requests. Whatever the function captures must stay valid as long as the
// button may call it.
engine::Observable<engine::Unit> OnClickWithConfirmAsObservable(engine::SceneObject* element,
                                                                Core::Func<bool> confirmActivator = {});

// These streams send the field's text.
engine::Observable<std::string> OnSubmitAsObservable(engine::InputField* field);
engine::Observable<std::string> OnChangeAsObservable(engine::InputField* field);

}  // namespace ObservableTriggerExtensions
