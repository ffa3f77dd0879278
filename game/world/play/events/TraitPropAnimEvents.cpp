/*
 * Turns rows of data into clip events and clip events into messages. PrepareEvent() stores the
 * row's index in the clip, the clip later hands that index to OnAnimEvent(), and this checks the
 * row's condition and sends the action's name to its own object. SimulateEvent() takes the same
 * path without a clip.
 */
#include "game/world/play/events/TraitPropAnimEvents.h"

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Declare.h"
#include "engine/scene/EnumTable.h"
#include "game/world/play/PropConditions.h"
#include "game/world/play/TraitPropActionPoint.h"

ENUM_NAMES(TraitPropAnimEvents::EventAction, None, GameObjectOn, GameObjectOff, ParticleOn, ParticleOff, AnimationPlay,
           AnimationStop, MaterialPropertySet, MessageSend)

static const engine::DeclaresRecord<TraitPropAnimEvents::PropAnimEvent> declaredPropAnimEvent(
    "PropAnimEvent", [](auto& type) {
      type.Field("clipName", &TraitPropAnimEvents::PropAnimEvent::clipName);
      type.Field("action", &TraitPropAnimEvents::PropAnimEvent::action);
      type.Field("targetID", &TraitPropAnimEvents::PropAnimEvent::targetID);
      type.Field("time", &TraitPropAnimEvents::PropAnimEvent::time);
      type.Field("triggerIf", &TraitPropAnimEvents::PropAnimEvent::triggerIf);
    });
static const engine::Declares<TraitPropAnimEvents> declaredTraitPropAnimEvents("TraitPropAnimEvents", [](auto& type) {
  type.Field("animEvents", &TraitPropAnimEvents::animEvents);
  type.Operation("OnAnimEvent", &TraitPropAnimEvents::OnAnimEvent);
});

void TraitPropAnimEvents::PrepareEvent(engine::AnimationClip& clip) const {
  if (!clip.Events().empty()) return;
  for (int index = 0; index < std::ssize(animEvents); ++index) {
    // The event carries only the row's position in `animEvents`, so rows must not be reordered or
    // removed once a clip is prepared. If rows 0 and 2 name this clip, it gets two events with the
    // values 0 and 2.
    if (animEvents[index].clipName == clip.ClipName()) clip.AddEvent({animEvents[index].time, "OnAnimEvent", index});
  }
}

void TraitPropAnimEvents::OnAnimEvent(int index) {
  // The index may be too high: a prop with more rows may have added its events to the shared clip.
  if (index < 0 || index >= std::ssize(animEvents)) return;
  const PropAnimEvent& row = animEvents[index];
  if (!row.triggerIf.empty()) {
    // Looked up only when a row has a condition, then kept. While none is found, the search is
    // repeated at each such event.
    if (!cachedTraitActionPoint) cachedTraitActionPoint = GetComponentInParent<TraitPropActionPoint>();
    if (!PropConditions::HoldsFor(cachedTraitActionPoint.Get(), row.triggerIf)) return;
  }
  object->SendMessage(ToString(row.action), row.targetID, engine::Receiver::Required);
}

void TraitPropAnimEvents::SimulateEvent(const std::string& clipName) {
  // Rows run in list order, whatever their `time`, and their conditions still apply.
  for (int index = 0; index < std::ssize(animEvents); ++index) {
    if (animEvents[index].clipName == clipName) OnAnimEvent(index);
  }
}
