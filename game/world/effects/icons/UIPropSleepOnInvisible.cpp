/*
 * Collects the child components that keep an icon moving and switches them all off or on as the
 * engine reports the icon leaving or entering view.
 */
#include "game/world/effects/icons/UIPropSleepOnInvisible.h"

#include "engine/scene/Declare.h"
#include "engine/tween/TweenComponent.h"
#include "game/ui/framework/components/placement/LookAtCamera.h"

static const engine::Declares<UIPropSleepOnInvisible> declaredUIPropSleepOnInvisible(
    "UIPropSleepOnInvisible", [](auto& type) {
      type.Operation("OnBecameVisible", &UIPropSleepOnInvisible::OnBecameVisible);
      type.Operation("OnBecameInvisible", &UIPropSleepOnInvisible::OnBecameInvisible);
    });

void UIPropSleepOnInvisible::Start() {
  movers_.push_back(GetComponentInChildren<LookAtCamera>(true));
  for (auto* tween : object->GetComponentsInChildren<engine::TweenComponent>(true)) movers_.push_back(tween);
}

void UIPropSleepOnInvisible::SetAwake(bool isAwake) {
  for (const auto& mover : movers_) {
    // An icon without a LookAtCamera may leave an empty entry, which is passed over here.
    if (mover) mover->SetEnabled(isAwake);
  }
}
