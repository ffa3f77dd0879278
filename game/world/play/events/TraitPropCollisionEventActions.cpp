/*
 * Carries out what TraitPropCollisionEvents asks for when a character enters or leaves a prop. The
 * message's name selects the operation, and its id selects the entries. Touch operations pass
 * Play() or Stop() on to touch effects found from this object upwards, while zone operations use a
 * TraitPropZone on the object itself. The entries hold nothing but an id, so they serve as
 * switches that say which ids this object answers.
 */
#include "game/world/play/events/TraitPropCollisionEventActions.h"

#include "engine/scene/Declare.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/play/PropConditions.h"
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/events/TraitPropZone.h"

namespace {

using TouchAction = TraitPropCollisionEventActionTouch;
using ZoneAction = TraitPropCollisionEventActionZone;

const engine::DeclaresRecord<TouchAction::PropTouch> declaredPropTouch("PropTouch", [](auto& type) {
  type.Field("id", &TouchAction::PropTouch::id);
});
const engine::Declares<TouchAction> declaredTouchAction("TraitPropCollisionEventActionTouch", [](auto& type) {
  type.Field("touches", &TouchAction::touches);
  type.Operation("Touch", &TouchAction::Touch);
  type.Operation("Untouch", &TouchAction::Untouch);
});

const engine::DeclaresRecord<ZoneAction::Zone> declaredZone("Zone", [](auto& type) {
  type.Field("id", &ZoneAction::Zone::id);
});
const engine::Declares<ZoneAction> declaredZoneAction("TraitPropCollisionEventActionZone", [](auto& type) {
  type.Field("zones", &ZoneAction::zones);
  type.Operation("ZoneEnter", &ZoneAction::ZoneEnter);
  type.Operation("ZoneExit", &ZoneAction::ZoneExit);
});

// Calls the operation on both kinds of effect if both are present. It is a pointer to a virtual
// method of the base class, so the override of the effect found is what runs.
void TellTouchEffects(const engine::SceneObject& trigger, void (TraitPropFX::*operation)()) {
  if (auto* clip = trigger.GetComponentInParent<TraitPropFXAnimTouch>()) (clip->*operation)();
  if (auto* sequence = trigger.GetComponentInParent<TraitPropFXAnimSeqTouch>()) (sequence->*operation)();
}

}  // namespace

void TraitPropCollisionEventActionTouch::Touch(const std::string& id) {
  for (auto& touch : touches) {
    if (touch.id != id) continue;
    // The flag is raised only around Play(), so that conditions checked during the call can see
    // it, and later checks do not.
    PropConditions::SetPseudoTouch(true);
    TellTouchEffects(*object, &TraitPropFX::Play);
    PropConditions::SetPseudoTouch(false);
  }
}

void TraitPropCollisionEventActionTouch::Untouch(const std::string& id) {
  for (auto& touch : touches) {
    if (touch.id == id) TellTouchEffects(*object, &TraitPropFX::Stop);
  }
}

void TraitPropCollisionEventActionZone::ZoneEnter(const std::string& id) {
  for (auto& zone : zones) {
    // The zone is created on first use, so a prop needs no TraitPropZone of its own; one added
    // here has the default MaxTry. Two entries with the same id merely refill the tries twice.
    if (zone.id == id) GOHelper::GetOrAddComponent<TraitPropZone>(object)->Enter();
  }
}

void TraitPropCollisionEventActionZone::ZoneExit(const std::string& id) {
  for (auto& zone : zones) {
    if (zone.id == id) GOHelper::GetOrAddComponent<TraitPropZone>(object)->Exit();
  }
}
