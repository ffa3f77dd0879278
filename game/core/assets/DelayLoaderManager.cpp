/*
 * Keeps components in `schedWaits_` until a search picks them, then calls their
 * OnLoadScheduledResource(). Update() runs at most one search in a frame: near the point that the
 * camera shows, or by visibility while the first one rests, or in a wide circle while both rest.
 * LoadImmediately() and Flush() use the same Load() without a limit.
 */
#include "game/core/assets/DelayLoaderManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/traits/TraitVisibility.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace {

constexpr float kMaxCullingDistance = 10, kFarCullingDistance = 30;
constexpr std::size_t kMinResourceCountPerFrame = 3, kMaxResourceCountPerFrame = 30;
// After kIdleTime seconds, a search that found nothing is repeated.
constexpr float kIdleTime = 1;
constexpr double kFarInterval = 0.2;
constexpr std::size_t kNoLimit = std::numeric_limits<std::size_t>::max();

CameraController* Camera() { return GameManager::Scene->CameraController.Get(); }

}  // namespace

void DelayLoaderManager::AddToScheduler(IResourceLoadable& resourceLoadable, engine::SceneObject* target,
                                        TraitVisibility* traitVisible, std::any userData, SchedulePolicy schedPolicy) {
  if (!active_) return;
  if (schedPolicy == SchedulePolicy::None) return resourceLoadable.OnLoadScheduledResource(userData);
  // `loadable` is a plain pointer, so the Ref to the same object has to tell whether it still
  // exists. An object that is no engine::Component gets an empty Ref, and Load() drops it.
  // `target` must not be null.
  schedWaits_[++lastNumber_] = {&resourceLoadable,
                                dynamic_cast<engine::Component*>(&resourceLoadable),
                                target,
                                traitVisible,
                                target->GetComponent<PhysicalObject>(),
                                std::move(userData)};
}

void DelayLoaderManager::RemoveFromScheduler(const IResourceLoadable& loadable) {
  std::erase_if(schedWaits_, [&](auto& entry) { return entry.second.loadable == &loadable; });
}

void DelayLoaderManager::LoadImmediately(const IResourceLoadable& loadable) {
  if (active_) Load([&](const ScheduledData& data) { return data.loadable == &loadable; }, kNoLimit);
}

void DelayLoaderManager::Flush() {
  if (active_) Load([](const ScheduledData&) { return true; }, kNoLimit);
}

bool DelayLoaderManager::Load(const Condition& holds, std::size_t limit) {
  std::vector<std::int64_t> chosen;
  for (auto entry = schedWaits_.begin(); entry != schedWaits_.end() && chosen.size() < limit;) {
    auto& [number, data] = *entry;
    // Entries whose component or target was destroyed are removed here and do not count towards
    // the limit.
    if (!data.component || !data.target) {
      entry = schedWaits_.erase(entry);
      continue;
    }
    if (holds(data)) chosen.push_back(number);
    ++entry;
  }
  // Looks each component up again, because loading one may add, load or destroy others.
  for (std::int64_t number : chosen) {
    // Takes the entry out before the call, so a component may add itself again while it loads. One
    // that throws is logged and not tried again, and the rest still load.
    auto entry = schedWaits_.extract(number);
    if (!entry || !entry.mapped().component || !entry.mapped().target) continue;
    try {
      entry.mapped().loadable->OnLoadScheduledResource(entry.mapped().userData);
    } catch (...) {
      engine::LogException("DelayLoaderManager");
    }
  }
  return !chosen.empty();
}

bool DelayLoaderManager::LoadNear(float distance) {
  CameraController* camera = Camera();
  engine::Vector3 center = camera ? camera->GetLookAtPos() : engine::Vector3();
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  auto isNear = [&](const ScheduledData& data) {
    if (!data.target->IsActive()) return false;
    // Objects indoors wait while the player is outdoors, and the other way round. Those without a
    // PhysicalObject pass in both cases.
    if (data.physicalObject && data.physicalObject->isOutdoor != isOutdoor) return false;
    if (!camera) return true;  // there is no camera yet
    engine::Vector3 way = data.target->Position() - center;
    // Height does not count: an object 3 away along x, 4 along z and 20 above the center has the
    // distance 5.
    return std::hypot(way.x, way.z) <= distance;
  };
  return Load(isNear, resourceCountPerFrame_);
}

bool DelayLoaderManager::LoadVisible() {
  auto isVisible = [](const ScheduledData& data) {
    // The trait decides alone if there is one. Without it only characters can count as visible,
    // and other objects wait for a search by distance.
    if (data.traitVisible) return data.traitVisible->isVisible;
    auto* character = dynamic_cast<CharacterBase*>(data.physicalObject.Get());
    return character && character->IsVisible();
  };
  return Load(isVisible, resourceCountPerFrame_);
}

void DelayLoaderManager::Update() {
  if (GameManager::IsTownUnloaded() || !active_ || paused_) return;
  if (schedWaits_.empty()) {
    cullingDistance_ = kMinCullingDistance;
    return;
  }
  resourceCountPerFrame_ = Camera() && Camera()->isIdle ? kMaxResourceCountPerFrame : kMinResourceCountPerFrame;
  float passed = engine::Clock::UnscaledDeltaTime();
  distanceCullIdleTime_ = std::max(distanceCullIdleTime_ - passed, 0.f);
  visibilityCullIdleTime_ = std::max(visibilityCullIdleTime_ - passed, 0.f);
  double now = engine::Clock::UnscaledTime();
  if (distanceCullIdleTime_ == 0) {
    // As long as this finds models, it runs again in the next frame and the other searches wait.
    if (LoadNear(cullingDistance_)) return;
    distanceCullIdleTime_ = kIdleTime;
    // The circle grows from 5 to 10 after an empty search and stays at 10 until nothing is waiting
    // any more.
    cullingDistance_ = std::min(cullingDistance_ + kMinCullingDistance, kMaxCullingDistance);
  } else if (visibilityCullIdleTime_ == 0) {
    if (!LoadVisible()) visibilityCullIdleTime_ = kIdleTime;
  } else if (now - culledFarDistByCameraAt_ > kFarInterval) {
    LoadNear(kFarCullingDistance);
    culledFarDistByCameraAt_ = now;
  }
}

void DelayLoaderManager::UnloadTown(bool /*switchTown*/) { Clear(); }

// This also resets `active_`, so Activate() must be called again before components can be added.
void DelayLoaderManager::UnloadGame() { *this = {}; }
