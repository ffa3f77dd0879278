/*
 * Registers the handlers for a widget's messages by name and holds the steps they share: creating
 * a stream on request, sending into it and completing it.
 */
#include "game/ui/framework/TObservableWidgetEventTrigger.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TObservableWidgetEventTrigger> declaredTObservableWidgetEventTrigger(
    "TObservableWidgetEventTrigger", [](auto& type) {
      type.Operation("OnShowRaised", &TObservableWidgetEventTrigger::OnShowRaised);
      type.Operation("OnHideRaised", &TObservableWidgetEventTrigger::OnHideRaised);
      type.Operation("OnBeginExpandRaised", &TObservableWidgetEventTrigger::OnBeginExpandRaised);
      type.Operation("OnEndExpandRaised", &TObservableWidgetEventTrigger::OnEndExpandRaised);
      type.Operation("OnBeginShrinkRaised", &TObservableWidgetEventTrigger::OnBeginShrinkRaised);
      type.Operation("OnEndShrinkRaised", &TObservableWidgetEventTrigger::OnEndShrinkRaised);
      type.Operation("OnUpdateViewRaised", &TObservableWidgetEventTrigger::OnUpdateViewRaised);
    });

void TObservableWidgetEventTrigger::RaiseOnCompletedOnDestroy() {
  // The streams have one type, so a list of pointers will do. Those nobody asked for are empty and
  // have nothing to complete.
  for (auto* stream : {&onShow, &onHide, &onBeginExpand, &onEndExpand, &onBeginShrink, &onEndShrink, &onUpdateView}) {
    if (*stream) (*stream)->Complete();
  }
}

engine::Observable<engine::Unit> TObservableWidgetEventTrigger::Made(UnitStream& stream) {
  if (!stream) stream.emplace();
  return *stream;
}

// A message that comes before anyone has asked for the stream is dropped, and a later subscriber
// does not hear of it.
void TObservableWidgetEventTrigger::Tell(UnitStream& stream) {
  if (stream) stream->Send();
}
