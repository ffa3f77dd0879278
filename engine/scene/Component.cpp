/*
 * Lets a component switch itself on and off, start routines and delayed calls, and register
 * endings. Routines go to RoutineScheduler, delayed calls and changes of the enabled state to
 * SceneWorld. The endings are kept here until RunEndings() takes them out and calls them.
 */
#include "engine/scene/Component.h"

#include "engine/platform/log/Log.h"
#include "engine/routine/RoutineScheduler.h"
#include "engine/scene/SceneWorld.h"

#include <utility>
#include <vector>

namespace engine {

struct Component::Endings {
  std::vector<std::function<void()>> AtDisable, AtDestroy;
};

Component::Component() = default;
// Defined here because the unique_ptr to Endings needs the complete type to delete it.
Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  // On an inactive object only the flag changes, since the component is not in effect either way.
  if (object->IsActive()) SceneWorld::The().Refresh(*this);
}

bool Component::IsActiveAndEnabled() const { return enabled_ && object->IsActive(); }

RoutineHandle Component::StartRoutine(Routine routine) {
  return StartRoutine(std::make_shared<Routine>(std::move(routine)));
}
RoutineHandle Component::StartRoutine(std::shared_ptr<Routine> routine) {
  return RoutineScheduler::Start(*this, std::move(routine));
}
void Component::StopRoutine(const RoutineHandle& routine) { RoutineHandle(routine).Stop(); }
void Component::StopAllRoutines() { RoutineScheduler::StopAll(*this); }

void Component::Invoke(std::string_view operation, float seconds) {
  SceneWorld::The().Invoke(*this, operation, seconds);
}
void Component::CancelInvoke() { SceneWorld::The().CancelInvoke(*this); }

void Component::AtDisable(std::function<void()> ending) {
  // After the component has ended, the ending is called immediately instead of being stored.
  if (ended_) return ending();
  if (!endings_) endings_ = std::make_unique<Endings>();
  endings_->AtDisable.push_back(std::move(ending));
}

void Component::AtDestroy(std::function<void()> ending) {
  if (ended_) return ending();
  if (!endings_) endings_ = std::make_unique<Endings>();
  endings_->AtDestroy.push_back(std::move(ending));
}

void Component::RunEndings(bool destroyed) {
  if (!endings_) return;
  // Taking the list out makes each ending run once; one that is registered by a running ending
  // waits for the next call. With `destroyed` false the AtDestroy list stays untouched, otherwise
  // its endings follow those of AtDisable.
  std::vector<std::function<void()>> endings = std::exchange(endings_->AtDisable, {});
  if (destroyed) {
    for (auto& ending : std::exchange(endings_->AtDestroy, {})) endings.push_back(std::move(ending));
  }
  for (auto& ending : endings) {
    // Each ending has its own try, so that one that throws does not keep the others from running.
    try {
      ending();
    } catch (...) {
      LogException(Type().Name() + (destroyed ? ".AtDestroy" : ".AtDisable"));
    }
  }
}

}  // namespace engine
