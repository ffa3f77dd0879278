/*
 * Reacts when the player walks into an animal or a ranch's collider. An animal with a finished
 * product is collected by a request to the server, and its lock is held until the answer comes.
 * The ranch's collider makes the player's character jump.
 */
#include "game/world/ranches/RanchColliders.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/WorkStates.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "schema/wire/Livestock.h"

static const engine::Declares<LivestockCollider, ProximityCollider> declaredLivestockCollider("LivestockCollider");
static const engine::Declares<RanchCollider, ProximityCollider> declaredRanchCollider("RanchCollider");

void LivestockCollider::OnPlayerEnter() {
  auto* livestock = GetComponentInParent<LivestockObject>();
  // Goes through the manager, because the collider knows only the scene object, while the data and
  // the lock belong to the controller.
  auto animal = livestock ? LivestockManager::Instance().Find(livestock->object) : nullptr;
  if (!animal || !animal->Data->HasProduct()) return;
  const auto& product = animal->Data->LivestockRef->Product();
  // The lock is tried last, so a full barn never leaves an animal locked. It also keeps a second
  // touch from sending another request before the first is answered.
  if (!HasRoomInBarn(product ? product->Count() : 0) || !animal->TryLock()) return;

  auto onAnswer = [lock = NetworkHelper::Guard(animal)](Kivra::LivestockResult result) {
    // Released whatever the result, so that after a failure the player can try again.
    lock.Release();
    if (result != Kivra::LivestockResult::Success) AssetChangesetManager::Instance().Flush();
  };
  NetworkHelper::SendLivestockProductCollect(std::make_shared<AssetBasketData>(),
                                             {NetworkHelper::AddressOf(*animal->Data)}, onAnswer);
}

void RanchCollider::OnPlayerEnter() {
  if (PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->ChangeState(std::make_shared<CharacterStateJumpOverRanch>());
  }
}
