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

// A part of a scene object that gives it its looks or its behaviour. Made by SceneObject::AddComponent or by a
// template. Override what is needed; an operation that is not overridden costs nothing. Overrides are public.
class Component : public Watchable {
 public:
  ~Component() override;
  Component& operator=(const Component&) = delete;

  virtual void Awake() {}     // once, when it first becomes active
  virtual void OnEnable() {}  // each time that it and all objects above it become active
  virtual void Start() {}     // once, before its first Update
  virtual void FixedUpdate() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}  // only when it has been awake

  virtual void FieldChanged() {}  // one of its Noticed fields has got another value

  // The scene object that it belongs to; set before anything is called, and never nothing.
  SceneObject* object = nullptr;

  bool IsEnabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  // Enabled, and its object active together with everything above it.
  bool IsActiveAndEnabled() const;

  // Runs the routine's first step at once and the rest frame by frame, until it ends, is stopped, or the object becomes
  // inactive or is destroyed. On an inactive object it is refused and logged.
  RoutineHandle StartRoutine(Routine routine);
  // The same for a routine that the caller keeps, to take it up again later where it was.
  RoutineHandle StartRoutine(std::shared_ptr<Routine> routine);
  void StopRoutine(const RoutineHandle& routine);
  void StopAllRoutines();

  // Calls the named operation of this component after so many seconds of game time, unless it is gone by then.
  void Invoke(std::string_view operation, float seconds);
  void CancelInvoke();

  // For what must end together with this: runs once, after its next OnDisable or after its OnDestroy.
  void AtDisable(std::function<void()> ending);
  void AtDestroy(std::function<void()> ending);

  const ComponentType& Type() const { return *type_; }

  // The same as on the object.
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
  Component* next_ = nullptr;  // the object's next component
  std::uint32_t order_ = 0;    // counts up with creation
  bool enabled_ = true;
  bool awake_ = false;
  bool started_ = false;
  bool live_ = false;     // OnEnable was called, OnDisable not yet
  bool ended_ = false;    // OnDestroy was called, or it never was awake and is destroyed
  bool removed_ = false;  // no longer among the components of its object
  bool listed_ = false;   // stands in the lists of those that get the per-frame calls
  std::unique_ptr<Endings> endings_;
};

}  // namespace engine
