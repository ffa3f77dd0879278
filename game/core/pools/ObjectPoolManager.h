#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <memory>

class GameObjectPool;

// The kinds of objects that have a pool.
enum class E_POOL_TYPE : std::int32_t {
  World,
  CharacterPart,
  Creature,
  Animal,
  Fish,
  Tree,
  Flower,
  Site,
  Farm,
  Crop,
  Ranch,
  WildObject,
  Prop,
  Factory,
  FloorTile,
  Building,
  Interior,
  Max
};

// Keeps unused objects of the town, with one pool for each kind, so that they need not be created again. This saves
// time, because a town has many objects of the same few kinds that come and go all the time. See ResourceHelper.
class ObjectPoolManager final : public engine::Component {
 public:
  ObjectPoolManager();
  ~ObjectPoolManager() override;
  void Awake() override;

  // Returns nullptr if the pool has no such object.
  engine::SceneObject* Load(E_POOL_TYPE type, std::uint32_t id);
  // Puts an object into the pool. After Stop() this does nothing.
  void Free(E_POOL_TYPE type, std::uint32_t id, engine::SceneObject* object);

  void Compact(bool trashAll);
  void ScheduledCompact();
  // Ends the pooling for good and destroys the pools.
  void Stop();
  bool IsPoolingActive() const { return !stop_; }
  // Logs how often each pool had an object that was needed.
  void PrintStats() const;

 private:
  std::map<E_POOL_TYPE, std::unique_ptr<GameObjectPool>> poolDic_;
  bool stop_ = false;
};
