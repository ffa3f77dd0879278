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

// A component that can load its model later, such as a building that is shown as a box until then, or a character
// without clothes.
class IResourceLoadable {
 public:
  virtual ~IResourceLoadable() = default;
  virtual void OnLoadScheduledResource(const std::any& userData) = 0;
};

// Delays the loading of the town's models until the camera looks near them or sees them. Then it loads a few in each
// frame, and more while the camera stands still, so that the picture does not stutter.
class DelayLoaderManager final : public ManagerBase<DelayLoaderManager>, public IUpdatable {
 public:
  enum class SchedulePolicy { Default, None };

  // Before this is called, AddToScheduler() does nothing.
  void Activate() { active_ = true; }
  // While paused, Update() loads nothing.
  void Pause() { paused_ = true; }
  void Resume() { paused_ = false; }

  // Adds a component that waits to be loaded. `target` is the object that has its position. `traitVisible` tells
  // whether it is seen and may be nullptr. With SchedulePolicy::None the component is loaded at once.
  void AddToScheduler(IResourceLoadable& resourceLoadable, engine::SceneObject* target, TraitVisibility* traitVisible,
                      std::any userData = {}, SchedulePolicy schedPolicy = SchedulePolicy::Default);
  void RemoveFromScheduler(const IResourceLoadable& loadable);
  void LoadImmediately(const IResourceLoadable& loadable);
  // Loads all components that are waiting.
  void Flush();
  void Clear() { schedWaits_.clear(); }

  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

 private:
  static constexpr float kMinCullingDistance = 5;

  struct ScheduledData {
    IResourceLoadable* loadable;
    engine::Ref<engine::Component> component;  // the same object as `loadable`
    engine::Ref<engine::SceneObject> target;
    engine::Ref<TraitVisibility> traitVisible;
    engine::Ref<PhysicalObject> physicalObject;
    std::any userData;
  };
  using Condition = std::function<bool(const ScheduledData&)>;

  // Loads up to `limit` components for which the condition holds. Returns false if there are none.
  bool Load(const Condition& holds, std::size_t limit);
  bool LoadNear(float distance);
  bool LoadVisible();

  std::map<std::int64_t, ScheduledData> schedWaits_;  // in the order in which they were added
  std::int64_t lastNumber_ = 0;
  std::size_t resourceCountPerFrame_ = 0;
  float cullingDistance_ = kMinCullingDistance;  // loads models up to this far from the point that the camera shows
  float distanceCullIdleTime_ = 0, visibilityCullIdleTime_ = 0;
  double culledFarDistByCameraAt_ = 0;
  bool active_ = false;
  bool paused_ = false;
};
