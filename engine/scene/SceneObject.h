#pragma once

#include "engine/math/Matrix.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

#include <string>
#include <vector>

namespace engine {

class Scene;
struct RunningRoutine;

// PlaceChanged() is called when the watched object changes its layer or its place in the world. After a change of
// place, the next one is only reported once the place has been read. The call comes in the middle of the scene's work,
// so it must only note the change.
class PlaceWatcher {
 public:
  virtual void PlaceChanged() = 0;

 protected:
  ~PlaceWatcher() = default;

 private:
  friend class SceneObject;
  PlaceWatcher* next_ = nullptr;
};

enum class Receiver { Optional, Required };

// An object in the scene, with a name, a layer, a parent, children and components. The scene owns it; others hold a
// Ref. The object also has its own position, rotation and scale, relative to its parent.
class SceneObject final : public Watchable {
 public:
  // Creates an active object, below `parent` or as a root of the active scene.
  static SceneObject* New(std::string name = "New Object", SceneObject* parent = nullptr);
  // Copies a template or any object, with everything below it. References between the original's parts become
  // references between the copy's parts. `position` and `rotation` are in the world; without them, the copy keeps the
  // local ones of the original.
  static SceneObject* Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
  static SceneObject* Instantiate(const SceneObject& original, const Vector3& position, const Quaternion& rotation,
                                  SceneObject* parent = nullptr);
  // Destroys the object before the next drawing, or after `seconds` of game time. Until then it works as before.
  void Destroy(float seconds = 0);
  // Destroys the object before this returns.
  void DestroyNow();
  static void Destroy(Component* component);
  static void DestroyNow(Component* component);
  // Makes the object a root that stays when the scene changes.
  void KeepAcrossScenes();
  // Ends the guards of this object, of all objects below it and of their components. Called when objects are put aside
  // to be used again.
  void EndGuardsOfTree();

  const std::string& Name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  int Layer() const { return layer_; }
  void SetLayer(int layer);
  const std::string& Tag() const { return tag_; }
  void SetTag(std::string tag) { tag_ = std::move(tag); }
  Scene* GetScene() const;
  // Whether the object is part of a loaded template. Such an object can be read but never becomes active.
  bool IsTemplate() const { return isTemplate_; }

  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }  // whether this object and all above it are active
  void SetActive(bool active);

  // Parent and children.
  SceneObject* Parent() const { return parent_; }
  // Makes this the last child of a new parent. Keeps its place in the world, or its local position, rotation and scale
  // if `keepWorldPlace` is false.
  void SetParent(SceneObject* parent, bool keepWorldPlace = true);
  int ChildCount() const { return childCount_; }
  SceneObject* Child(int index) const;
  std::vector<SceneObject*> Children() const;  // a copy, because the tree may change while a loop goes through it
  SceneObject* FirstChild() const { return firstChild_; }
  SceneObject* NextSibling() const { return next_; }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsChildOf(const SceneObject* other) const;  // also true for the object itself
  SceneObject* Root();
  // Returns the object at a path below this one, such as "View/Button/Label", active or not; nullptr if there is none.
  SceneObject* Find(std::string_view path) const;
  // Returns the object at this path, or its component of type T. Throws with the path if it is missing.
  template <class T = SceneObject>
  T* At(std::string_view path) const {
    SceneObject* found = Find(path);
    if (!found) ThrowMissing(path, nullptr);
    if constexpr (std::is_same_v<T, SceneObject>) {
      return found;
    } else {
      T* component = found->GetComponent<T>();
      if (!component) ThrowMissing(path, &typeid(T));
      return component;
    }
  }

  // Position, rotation and scale, relative to the parent ("Local") and in the world.
  const Vector3& LocalPosition() const { return localPosition_; }
  const Quaternion& LocalRotation() const { return localRotation_; }
  const Vector3& LocalScale() const { return localScale_; }
  Vector3 LocalAngles() const { return localRotation_.Angles(); }
  void SetLocalPosition(const Vector3& position);
  void SetLocalRotation(const Quaternion& rotation);
  void SetLocalAngles(const Vector3& degrees) { SetLocalRotation(Quaternion::FromAngles(degrees)); }
  void SetLocalScale(const Vector3& scale);
  Vector3 Position() const;
  Quaternion Rotation() const;
  Vector3 Angles() const { return Rotation().Angles(); }
  Vector3 WorldScale() const;
  void SetPosition(const Vector3& position);
  void SetRotation(const Quaternion& rotation);
  void SetAngles(const Vector3& degrees) { SetRotation(Quaternion::FromAngles(degrees)); }
  Vector3 Right() const { return Rotation() * Vector3::Right(); }
  Vector3 Up() const { return Rotation() * Vector3::Up(); }
  Vector3 Forward() const { return Rotation() * Vector3::Forward(); }
  const Matrix& ToWorld() const;
  Vector3 PointToWorld(const Vector3& local) const { return ToWorld().Point(local); }
  Vector3 PointToLocal(const Vector3& world) const;
  void LookAt(const Vector3& worldPoint, const Vector3& up = Vector3::Up());
  void Rotate(const Vector3& degrees);  // about the object's own axes
  // Returns a number that changes whenever the place in the world does, so that others know when to follow.
  std::uint32_t PlaceVersion() const;
  void WatchPlace(PlaceWatcher& watcher);
  void UnwatchPlace(PlaceWatcher& watcher);

  // Components. T may also be an interface that components implement.
  template <class T>
  T* AddComponent() {
    return static_cast<T*>(AddComponent(ComponentTypeOf<T>()));
  }
  Component* AddComponent(const ComponentType& type);
  template <class T>
  T* GetComponent() const {
    for (Component* c = components_; c; c = Next(c)) {
      if (auto* found = As<T>(c)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetComponents() const {
    std::vector<T*> found;
    Collect(found);
    return found;
  }
  // Searches depth first, the object itself before its children, and only active objects unless `includeInactive` is
  // true.
  template <class T>
  T* GetComponentInChildren(bool includeInactive = false) const {
    if (!includeInactive && !IsActive() && !IsTemplate()) return nullptr;
    if (T* found = GetComponent<T>()) return found;
    for (SceneObject* child = firstChild_; child; child = child->next_) {
      if (!includeInactive && !child->activeSelf_) continue;
      if (T* found = child->GetComponentInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetComponentsInChildren(bool includeInactive = false) const {
    std::vector<T*> found;
    CollectInChildren(found, includeInactive);
    return found;
  }
  template <class T>
  T* GetComponentInParent(bool includeInactive = false) const {
    for (const SceneObject* level = this; level; level = level->parent_) {
      if (!includeInactive && !level->IsActive() && !IsTemplate()) continue;
      if (T* found = level->GetComponent<T>()) return found;
    }
    return nullptr;
  }

  // Calls the operation of that name on every component of this object that has one, in order, even if the component is
  // disabled or the object inactive. An operation without a parameter ignores the argument; a missing argument or one
  // of the wrong type is an error. Errors are logged, and the other components still get the message.
  void SendMessage(std::string_view operation, const std::any& argument = {}, Receiver receiver = Receiver::Optional);

 private:
  friend class SceneWorld;
  friend class RoutineScheduler;
  friend class Copies;

  SceneObject() = default;
  ~SceneObject() override = default;

  void PlaceChanged();
  void TellWatchers();
  [[noreturn]] void ThrowMissing(std::string_view path, const std::type_info* component) const;
  static Component* Next(Component* component) { return component->next_; }
  template <class T>
  static T* As(Component* component) {
    if constexpr (std::is_same_v<T, Component>) {
      return component;
    } else {
      return ComponentType::Cast<T>(component);
    }
  }
  template <class T>
  void Collect(std::vector<T*>& found) const {
    for (Component* c = components_; c; c = Next(c)) {
      if (auto* one = As<T>(c)) found.push_back(one);
    }
  }
  template <class T>
  void CollectInChildren(std::vector<T*>& found, bool includeInactive) const {
    if (!includeInactive && !IsActive() && !IsTemplate()) return;
    Collect(found);
    for (SceneObject* child = firstChild_; child; child = child->next_) {
      if (includeInactive || child->activeSelf_) child->CollectInChildren(found, includeInactive);
    }
  }

  std::string name_, tag_;
  Scene* scene_ = nullptr;
  SceneObject *parent_ = nullptr, *firstChild_ = nullptr, *lastChild_ = nullptr, *previous_ = nullptr, *next_ = nullptr;
  Component* components_ = nullptr;
  PlaceWatcher* placeWatchers_ = nullptr;
  RunningRoutine* routines_ = nullptr;  // the newest of the routines that run on its components
  Vector3 localPosition_, localScale_{1, 1, 1};
  Quaternion localRotation_;
  mutable Matrix toWorld_;
  mutable std::uint32_t placeVersion_ = 0;
  int childCount_ = 0;
  int layer_ = 0;
  bool activeSelf_ = true, active_ = false;
  bool isTemplate_ = false;
  bool ending_ = false;  // DestroyNow() is destroying the object at this moment
  bool destroyed_ = false;
  mutable bool placeChanged_ = true;
};

template <class T>
T* Component::GetComponent() const {
  return object->GetComponent<T>();
}
template <class T>
T* Component::GetComponentInChildren(bool includeInactive) const {
  return object->GetComponentInChildren<T>(includeInactive);
}
template <class T>
T* Component::GetComponentInParent(bool includeInactive) const {
  return object->GetComponentInParent<T>(includeInactive);
}

}  // namespace engine
