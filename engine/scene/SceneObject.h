#pragma once

#include "engine/math/Matrix.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

#include <string>
#include <vector>

namespace engine {

class Scene;
struct RunningRoutine;

// Is told when the place in the world or the layer of the object that it watches has changed; of the place again only
// after it was read. To be used for taking note only: the scene is in the middle of its own work.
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

// A place in the scene with a name, a layer, a position among its parent's children and components. The scene owns it;
// others hold a Ref. It is its own transform: a position, rotation and scale below its parent's.
class SceneObject final : public Watchable {
 public:
  // A new, active object in the active scene, or below a parent.
  static SceneObject* New(std::string name = "New Object", SceneObject* parent = nullptr);
  // A copy of a template or of any object with all below it; references within it point at the copy's own parts. It
  // keeps the local position unless one is given.
  static SceneObject* Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
  static SceneObject* Instantiate(const SceneObject& original, const Vector3& position, const Quaternion& rotation,
                                  SceneObject* parent = nullptr);
  // Gone at the end of the frame, or so many seconds of game time later; until then it is there in every respect.
  void Destroy(float seconds = 0);
  // Gone when this returns.
  void DestroyNow();
  static void Destroy(Component* component);
  static void DestroyNow(Component* component);
  // From now on the object, which becomes a root, outlives the change of scenes.
  void KeepAcrossScenes();
  // Ends the guards of this object, of all below it and of their components: for what is put aside to be used again.
  void EndGuardsOfTree();

  const std::string& Name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  int Layer() const { return layer_; }
  void SetLayer(int layer);
  const std::string& Tag() const { return tag_; }
  void SetTag(std::string tag) { tag_ = std::move(tag); }
  Scene* GetScene() const;
  // A part of a loaded template: readable, never alive.
  bool IsTemplate() const { return isTemplate_; }

  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }  // with everything above it
  void SetActive(bool active);

  // The tree.
  SceneObject* Parent() const { return parent_; }
  // Keeps its place in the world, or else its local position, rotation and scale. Becomes the last child.
  void SetParent(SceneObject* parent, bool keepWorldPlace = true);
  int ChildCount() const { return childCount_; }
  SceneObject* Child(int index) const;
  std::vector<SceneObject*> Children() const;  // a copy: the tree may change while it is walked
  SceneObject* FirstChild() const { return firstChild_; }
  SceneObject* NextSibling() const { return next_; }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsChildOf(const SceneObject* other) const;  // also of itself
  SceneObject* Root();
  // Below this object by path, "View/Button/Label"; inactive ones too. Nothing when there is none.
  SceneObject* Find(std::string_view path) const;
  // The same for what must be there: the object, or its component of that class. Throws with the path when it is not.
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

  // The place, below the parent and in the world.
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
  void Rotate(const Vector3& degrees);  // about its own axes
  // Counts up whenever the place in the world changes, so that others know when to follow.
  std::uint32_t PlaceVersion() const;
  void WatchPlace(PlaceWatcher& watcher);
  void UnwatchPlace(PlaceWatcher& watcher);

  // Components. T may also be an interface.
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
  // Depth first, the object itself before its children; active objects only unless told otherwise.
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

  // Calls the operation of that name on every component of this object that has one, in order, disabled ones and
  // inactive objects included. An argument that the operation does not take is left out; one that it takes and is not
  // given, or is of another type, is an error. What a component throws is logged, and the others get the message.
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
  RunningRoutine* routines_ = nullptr;  // the newest of those that run on its components
  Vector3 localPosition_, localScale_{1, 1, 1};
  Quaternion localRotation_;
  mutable Matrix toWorld_;
  mutable std::uint32_t placeVersion_ = 0;
  int childCount_ = 0;
  int layer_ = 0;
  bool activeSelf_ = true, active_ = false;
  bool isTemplate_ = false;
  bool ending_ = false;  // DestroyNow is at work on it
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
