/*
 * Turns a trigger contact into OnPlayerEnter(), but only while the player is steering, and gives
 * subclasses a check of the barn's free space.
 */
#include "game/world/animals/ProximityCollider.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/world/fields/FieldColliders.h"

static const engine::Declares<ProximityCollider> declaredProximityCollider("ProximityCollider", [](auto& type) {
  type.Operation("OnTriggerEnter", &ProximityCollider::OnTriggerEnter);
});

void ProximityCollider::OnTriggerEnter(engine::Collider* other) {
  bool isSteering = WorksInAnyTown() ? Proximity::IsSteering() : Proximity::IsSteeringAtHome();
  if (isSteering && Proximity::IsPlayer(other)) OnPlayerEnter();
}

// A barn filled exactly to its capacity is allowed: with 48 of 50 used, 2 more fit and 3 do not.
// Without barn data the answer is false.
bool ProximityCollider::HasRoomInBarn(int count) {
  const auto& barn = Me().Stuff;
  return barn && barn->TotalCount() + count <= barn->Capacity();
}
