/*
 * Builds one pool for each row of a table and routes each call to the pool of its type. Load() and
 * Free() treat a type without a row as unpooled: the first returns nullptr, the second destroys
 * the object. Stop() empties the map, so later loads find nothing, and an object that is freed
 * later stays as it is.
 */
#include "game/core/pools/ObjectPoolManager.h"

#include "engine/scene/SceneObject.h"
#include "game/core/pools/GameObjectPool.h"
#include "game/foundation/Debug.h"

namespace {

struct Kind {
  E_POOL_TYPE type;
  const char *name, *poolName;
  int recentCount;  // how many numbers count as recently used
  int perSlot;      // how many objects are kept for each number
};

// E_POOL_TYPE::Flower has no row, so flowers are not pooled.
constexpr Kind kKinds[] = {
    {E_POOL_TYPE::World, "World", "World Pool", 4, 1},
    {E_POOL_TYPE::CharacterPart, "CharacterPart", "Character Part Pool", 16, 1},
    {E_POOL_TYPE::Creature, "Creature", "Creature Pool", 8, 1},
    {E_POOL_TYPE::Animal, "Animal", "Animal Pool", 8, 1},
    {E_POOL_TYPE::Fish, "Fish", "Fish Pool", 4, 1},
    {E_POOL_TYPE::Tree, "Tree", "Tree Pool", 32, 1},
    {E_POOL_TYPE::Site, "Site", "Site Pool", 64, 4},
    {E_POOL_TYPE::Farm, "Farm", "Farm Pool", 32, 16},
    {E_POOL_TYPE::Crop, "Crop", "Crop Pool", 32, 8},
    {E_POOL_TYPE::Ranch, "Ranch", "Ranch Pool", 4, 4},
    {E_POOL_TYPE::WildObject, "WildObject", "WildObject Pool", 16, 8},
    {E_POOL_TYPE::Prop, "Prop", "Prop Pool", 64, 4},
    {E_POOL_TYPE::Factory, "Factory", "Factory Pool", 16, 1},
    {E_POOL_TYPE::FloorTile, "FloorTile", "Floor Tile Pool", 64, 8},
    {E_POOL_TYPE::Building, "Building", "Building Pool", 8, 1},
    {E_POOL_TYPE::Interior, "Interior", "Interior Pool", 4, 1},
};

}  // namespace

// Defined here because GameObjectPool is incomplete in the header, and unique_ptr needs the full
// type to destroy a pool.
ObjectPoolManager::ObjectPoolManager() = default;
ObjectPoolManager::~ObjectPoolManager() = default;

void ObjectPoolManager::Awake() {
  object->KeepAcrossScenes();
  for (const Kind& kind : kKinds) {
    // No total limit is passed, so each pool derives its own: World gets 1 * (4 / 2) = 2 objects,
    // Farm 16 * (32 / 2) = 256.
    poolDic_[kind.type] = std::make_unique<GameObjectPool>(kind.poolName, object, kind.recentCount, kind.perSlot);
  }
}

engine::SceneObject* ObjectPoolManager::Load(E_POOL_TYPE type, std::uint32_t id) {
  auto pool = poolDic_.find(type);
  return pool == poolDic_.end() ? nullptr : pool->second->Load(id);
}

void ObjectPoolManager::Free(E_POOL_TYPE type, std::uint32_t id, engine::SceneObject* freed) {
  // The stop flag has to be tested before the lookup: the map is empty after Stop(), and the
  // branch below would destroy the object.
  if (stop_ || !freed) return;
  auto pool = poolDic_.find(type);
  if (pool == poolDic_.end()) {
    freed->Destroy();
  } else {
    pool->second->Free(id, freed);
  }
}

void ObjectPoolManager::Compact(bool trashAll) {
  for (auto& [type, pool] : poolDic_) pool->CompactPool(trashAll);
}

void ObjectPoolManager::ScheduledCompact() {
  for (auto& [type, pool] : poolDic_) pool->ScheduledCompactPool();
}

void ObjectPoolManager::Stop() {
  stop_ = true;
  poolDic_.clear();
}

void ObjectPoolManager::PrintStats() const {
  for (const Kind& kind : kKinds) {
    auto found = poolDic_.find(kind.type);
    if (found == poolDic_.end()) continue;
    const GameObjectPool& pool = *found->second;
    // A pool that was never asked would divide by zero. 30 hits in 40 loads give 75.00%.
    double rate = pool.LoadCount() == 0 ? 0 : pool.HitCount() * 100.0 / pool.LoadCount();
    Core::Debug::Log(Core::Channel::Debug, "{} {} of {} ({:.2f}%)", kind.name, pool.HitCount(), pool.LoadCount(), rate);
  }
}
