/*
 * Records whether the object is visible and forwards each change as a message to the listed
 * receivers.
 */
#include "game/world/traits/TraitVisibility.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitVisibility> declaredTraitVisibility("TraitVisibility", [](auto& type) {
  type.Field("messageReceivers", &TraitVisibility::messageReceivers);
  type.Operation("OnBecameVisible", &TraitVisibility::OnBecameVisible);
  type.Operation("OnBecameInvisible", &TraitVisibility::OnBecameInvisible);
});

void TraitVisibility::Tell(bool visible) {
  isVisible = visible;
  engine::SceneObject* own = object;
  // The list is copied, so that a receiver may change it meanwhile. The own object is skipped,
  // because its message would lead back here without end.
  for (const auto& receiver : std::vector(messageReceivers)) {
    if (receiver && receiver != own) receiver->SendMessage(visible ? "OnBecameVisible" : "OnBecameInvisible");
  }
}
