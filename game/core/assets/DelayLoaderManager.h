#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <any>
#include <cstdint>
#include <functional>
#include <map>

namespace engine {
class Component;
class SceneObject;
}  // namespace engine
class PhysicalObject;
class TraitVisibility;

// A component that can load what it looks like later: a building that so far is a box, or a character without clothes.
class IResourceLoadable {
 public:
  virtual ~IResourceLoadable() = default;
  virtual void OnLoadScheduledResource(const std::any& userData) = 0;
};

// A town is full of things that take time to load. Here they wait until the camera looks there or sees them, and then
// some load in each frame: more while the camera stands still, so that it never stutters.
class DelayLoaderManager final : public ManagerBase<DelayLoaderManager>, public IUpdatable {
 public:
  enum class SchedulePolicy { Default, None };

  // Until then nothing is taken.
  void Activate() { active_ = true; }
  // While paused nothing is loaded by itself.
  void Pause() { paused_ = true; }
  void Resume() { paused_ = false; }

  // Lets the component wait, with the object that shows where it is and perhaps what knows whether that is seen. With
  // the policy None it loads at once.
  void AddToScheduler(IResourceLoadable& resourceLoadable, engine::SceneObject* target, TraitVisibility* traitVisible,
                      std::any userData = {}, SchedulePolicy schedPolicy = SchedulePolicy::Default);
  void RemoveFromScheduler(const IResourceLoadable& loadable);
  void LoadImmediately(const IResourceLoadable& loadable);
  // Loads all that wait.
  void Flush();
  void Clear() { schedWaits_.clear(); }

  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

 private:
  static constexpr float kMinCullingDistance = 5;

  struct ScheduledData {
    IResourceLoadable* loadable;
    engine::Ref<engine::Component> component;  // the same
    engine::Ref<engine::SceneObject> target;
    engine::Ref<TraitVisibility> traitVisible;
    engine::Ref<PhysicalObject> physicalObject;
    std::any userData;
  };
  using Condition = std::function<bool(const ScheduledData&)>;

  // Loads those for which the condition holds, so many at most. False when there are none.
  bool Load(const Condition& holds, std::size_t limit);
  bool LoadNear(float distance);
  bool LoadVisible();

  std::map<std::int64_t, ScheduledData> schedWaits_;  // in the order in which they came
  std::int64_t lastNumber_ = 0;
  std::size_t resourceCountPerFrame_ = 0;
  float cullingDistance_ = kMinCullingDistance;  // how far from where the camera looks
  float distanceCullIdleTime_ = 0, visibilityCullIdleTime_ = 0;
  double culledFarDistByCameraAt_ = 0;
  bool active_ = false;
  bool paused_ = false;
};
