#pragma once

#include "engine/scene/Guarded.h"
#include "engine/scene/Ref.h"

#include <any>
#include <functional>
#include <memory>
#include <string_view>

namespace engine {

class ComponentType;
class Routine;
class RoutineHandle;
class SceneObject;

// A part of a scene object that gives it its looks or its behaviour. Created by SceneObject::AddComponent or by a
// template. Override the functions that are needed and keep them public; functions that are not overridden cost
// nothing.
class Component : public Watchable {
 public:
  ~Component() override;
  Component& operator=(const Component&) = delete;

  virtual void Awake() {}     // once, when its object first becomes active
  virtual void OnEnable() {}  // each time that IsActiveAndEnabled() becomes true
  virtual void Start() {}     // once, before the first Update
  virtual void FixedUpdate() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}  // only if Awake was called

  virtual void FieldChanged() {}  // called when a Property of the component gets another value

  // The scene object that the component belongs to. Set before Awake, but not yet in the constructor.
  SceneObject* object = nullptr;

  bool IsEnabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  // Returns whether the component is enabled and its object active (see SceneObject::IsActive()).
  bool IsActiveAndEnabled() const;

  // Runs the routine's first step at once and the rest frame by frame. The routine ends early if it is stopped, if the
  // component is destroyed or if its object becomes inactive. On an inactive object it is not started, and an error is
  // logged.
  RoutineHandle StartRoutine(Routine routine);
  // Takes a routine that the caller keeps, so that it can be started again later where it was stopped.
  RoutineHandle StartRoutine(std::shared_ptr<Routine> routine);
  void StopRoutine(const RoutineHandle& routine);
  void StopAllRoutines();

  // Calls the component's operation of that name after `seconds` of game time, unless the component is destroyed by
  // then.
  void Invoke(std::string_view operation, float seconds);
  void CancelInvoke();

  // Call `ending` once: AtDisable() when the component is next disabled or destroyed, AtDestroy() when it is destroyed.
  // For things that must end together with the component.
  void AtDisable(std::function<void()> ending);
  void AtDestroy(std::function<void()> ending);

  const ComponentType& Type() const { return *type_; }

  // Short for the functions of `object` with the same names.
  template <class T>
  T* GetComponent() const;
  template <class T>
  T* GetComponentInChildren(bool includeInactive = false) const;
  template <class T>
  T* GetComponentInParent(bool includeInactive = false) const;

 protected:
  Component();

 private:
  friend class SceneObject;
  friend class SceneWorld;
  friend class ComponentType;
  friend class UpdateList;
  friend class Copies;
  struct Endings;

  void RunEndings(bool destroyed);

  const ComponentType* type_ = nullptr;
  Component* next_ = nullptr;  // the next component of the same object
  std::uint32_t order_ = 0;    // number in the order of creation
  bool enabled_ = true;
  bool awake_ = false;
  bool started_ = false;
  bool live_ = false;     // OnEnable was called, OnDisable not yet
  bool ended_ = false;    // destroyed: OnDestroy was called, if Awake ever was
  bool removed_ = false;  // no longer among the components of its object
  bool listed_ = false;   // whether the component is in the lists for the per-frame calls
  std::unique_ptr<Endings> endings_;
};

}  // namespace engine
