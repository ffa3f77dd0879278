#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <memory>

class GameObjectPool;

// What kinds of objects are kept for the next time.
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

// Towns are full of things of the same few kinds that come and go all the time. This keeps those that went, one pool a
// kind, so that the next one need not be made. See ResourceHelper.
class ObjectPoolManager final : public engine::Component {
 public:
  ObjectPoolManager();
  ~ObjectPoolManager() override;
  void Awake() override;

  // Nothing when none is kept.
  engine::SceneObject* Load(E_POOL_TYPE type, std::uint32_t id);
  // Takes the object back. Once pooling has stopped it stays where it is.
  void Free(E_POOL_TYPE type, std::uint32_t id, engine::SceneObject* object);

  void Compact(bool trashAll);
  void ScheduledCompact();
  // For good: nothing is kept any more.
  void Stop();
  bool IsPoolingActive() const { return !stop_; }
  // Tells the developers how often each pool could help.
  void PrintStats() const;

 private:
  std::map<E_POOL_TYPE, std::unique_ptr<GameObjectPool>> poolDic_;
  bool stop_ = false;
};
