/*
 * Plays UIStorehouseBoom, then UIStorehouse when the first clip calls back; the registered
 * operation name must match the one in that clip's event.
 */
#include "game/ui/screens/storage/StorageWiAniEvent.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::Declares<StorageWiAniEvent> declaredStorageWiAniEvent("StorageWiAniEvent", [](auto& type) {
  type.Operation("OnFirstAniCompateEvent", &StorageWiAniEvent::OnFirstAniCompateEvent);
});

void StorageWiAniEvent::PlayFirstAni() { GetComponent<engine::Animation>()->Play("UIStorehouseBoom"); }
void StorageWiAniEvent::OnFirstAniCompateEvent() { GetComponent<engine::Animation>()->Play("UIStorehouse"); }
