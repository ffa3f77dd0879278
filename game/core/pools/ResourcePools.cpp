/*
 * Keeps a single ObjectPoolManager on a scene object of its own and forwards to it the loading,
 * freeing and compacting of pooled objects. The overloads that take a name hash it first, so both
 * forms of LoadPool() and FreePool() end at the same 32-bit key, where 0 means that there is no
 * key. Without a manager, before Initialize() or after Uninitialize(), LoadPool() returns nullptr.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/ObjectPoolManager.h"

using engine::SceneObject;

namespace ResourceHelper {
namespace {

engine::Ref<ObjectPoolManager> objectPoolManager;

}  // namespace

void Initialize() {
  engine::Log("ResourceHelper.Initialize");
  AssetBundleLoader::Instance();
  // A second call keeps the existing pool and the objects in it.
  if (!objectPoolManager) objectPoolManager = SceneObject::New("Object Pool")->AddComponent<ObjectPoolManager>();
}

void Uninitialize() {
  if (objectPoolManager) objectPoolManager->object->Destroy();
  // Cleared so that the next Initialize() creates a new pool.
  objectPoolManager = nullptr;
}

std::uint32_t GetResourceHash(std::string_view resName) {
  return resName.empty() ? 0 : engine::Hash::XxHash32(resName);
}

SceneObject* LoadPool(E_POOL_TYPE poolType, std::uint32_t refID) {
  return refID != 0 && objectPoolManager ? objectPoolManager->Load(poolType, refID) : nullptr;
}
SceneObject* LoadPool(E_POOL_TYPE poolType, std::string_view resName) {
  return LoadPool(poolType, GetResourceHash(resName));
}

void FreePool(E_POOL_TYPE poolType, std::uint32_t refID, SceneObject* object) {
  if (!object) return;
  // Without a key the object could not be found again in the pool, so it is destroyed instead.
  if (refID == 0) {
    object->Destroy();
  } else if (objectPoolManager) {
    objectPoolManager->Free(poolType, refID, object);
  }
}
void FreePool(E_POOL_TYPE poolType, std::string_view resName, SceneObject* object) {
  FreePool(poolType, GetResourceHash(resName), object);
}

void CompactObjectPool(bool trashAll) {
  if (objectPoolManager) objectPoolManager->Compact(trashAll);
}
void ScheduledCompactObjectPool() {
  if (objectPoolManager) objectPoolManager->ScheduledCompact();
}
void StopObjectPooling() {
  if (objectPoolManager) objectPoolManager->Stop();
}
bool IsObjectPoolingActive() { return objectPoolManager && objectPoolManager->IsPoolingActive(); }
void PrintObjectPoolStats() {
  if (objectPoolManager) objectPoolManager->PrintStats();
}

}  // namespace ResourceHelper
