/*
 * Collects a factory's finished products when the player steers into it. The trigger finds the
 * FactoryObject above it in the scene, and that object's id leads to both the controller and the
 * product queue. The numbers of the ready products then go out in one request, for which the
 * factory's data stays locked.
 */
#include "game/world/workshops/FactoryCollider.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/world/fields/FieldColliders.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/FactoryObject.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

static const engine::Declares<FactoryCollider> declaredFactoryCollider("FactoryCollider", [](auto& type) {
  type.Operation("OnTriggerEnter", &FactoryCollider::OnTriggerEnter);
});

void FactoryCollider::OnTriggerEnter(engine::Collider* other) {
  if (!Proximity::IsSteeringAtHome() || !Proximity::IsPlayer(other)) return;
  DataManager& game = DataManager::Instance();
  auto* visual = GetComponentInParent<FactoryObject>();
  auto factory = visual ? FactoryManager::Instance().Ctrls.Find(visual->CtrlId()) : nullptr;
  auto queue = factory ? game.FactoryProducts.Find(visual->CtrlId()) : nullptr;
  if (!queue || !Me().Stuff->CanInsertToStorage(std::ssize(queue->Products))) return;

  std::vector<std::int64_t> ready;
  for (const auto& product : queue->GetReady()) ready.push_back(product->ProductNo());
  // The lock is tried last, so that no return above or on this line leaves the factory locked.
  // While an earlier request still holds it, walking in again sends nothing.
  if (ready.empty() || !factory->Data->TryLock()) return;
  NetworkHelper::SendFactoryProductCollect(std::make_shared<AssetBasketData>(), *factory->Data, ready)
      ->Unlock(factory->Data);
}
