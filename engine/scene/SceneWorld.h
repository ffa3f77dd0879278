#pragma once

#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/UpdateList.h"

#include <cstdint>
#include <map>
#include <memory>
#include <memory_resource>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class OperationDeclaration;
class Template;

// Manages the life of the scene: creates objects and components, enables and disables them together with the objects
// above them, makes their per-frame calls and destroys them. Only the engine uses this class.
//
// Callbacks may change the tree in any way at any time. So code that goes through the tree makes a list first, and then
// brings each object to the state that is right at that moment. The memory of destroyed objects is freed at the end of
// the frame, when none of their callbacks can be running.
class SceneWorld {
 public:
  static SceneWorld& The();

  // Throws if the parent has been destroyed.
  static void CheckParent(const SceneObject* parent);
  // Creates an object that has no place in the tree yet.
  SceneObject* NewFreeObject(std::string name, bool asTemplate);
  // Creates a component that is not awake yet.
  Component* NewComponent(const ComponentType& type, SceneObject& object);

  // Adds the object as the last child of `parent`, or as the last root of `scene`.
  void Link(SceneObject& object, SceneObject* parent, Scene* scene);
  void Unlink(SceneObject& object);
  // Moves the object to `index` among its siblings.
  void Move(SceneObject& object, int index);

  // Call this after a change that may affect activity. Activates or deactivates the object and those below it as
  // needed.
  void Refresh(SceneObject& top);
  void Refresh(Component& component);

  // Calls an operation of a component. An exception is logged.
  static void Call(Component& component, const OperationDeclaration& operation, const std::any& argument);

  void Destroy(SceneObject& object, float seconds);
  void Destroy(Component& component);
  void DestroyNow(SceneObject& object);
  void DestroyNow(Component& component);
  // Frees a template's objects without calling OnDestroy, because they were never active.
  void Discard(SceneObject& templateRoot);

  void Invoke(Component& component, std::string_view operation, double seconds);
  void CancelInvoke(const Component& component);

  void Load(const std::string& scene);
  bool IsLoading() const { return !nextScene_.empty(); }
  void RunFrame();
  void Reset();

  Scene Active, Kept;
  std::vector<std::function<void(const std::string&)>> LoadedHandlers;
  std::vector<void (*)()> Steps[6];
  std::vector<void (*)()> Clears;

 private:
  struct DelayedCall {
    Ref<Component> Target;
    const OperationDeclaration* Operation;
  };

  static bool ShouldBeActive(const SceneObject& object);
  static void Mark(SceneObject& object, bool active, std::pmr::vector<SceneObject*>& changed);
  void RefreshComponents(SceneObject& object);
  void List(Component& component);
  // End() and EndTree() call OnDestroy and the functions that were given to AtDisable() and AtDestroy().
  void End(Component& component);
  void EndTree(SceneObject& top);
  void Bury(SceneObject& object);
  void Free(Component& component);
  void Free(SceneObject& object);

  void StartNew();
  void RunSteps(Scenes::Phase phase);
  void RunFixedSteps();
  void RunDelayedCalls();
  void DestroyDoomed();
  void SweepLists();
  void FreeDead();
  void ChangeScene();

  std::uint32_t created_ = 0;      // number of components created so far
  std::uint32_t treeChanges_ = 0;  // counts up when objects join the tree or move in it, and for each new component
  bool inFrame_ = false;
  std::string nextScene_;
  std::shared_ptr<const Template> nextTemplate_;
  double sinceFixedStep_ = 0;

  std::vector<Component*> new_;  // components that wait for Start
  UpdateList fixedUpdate_, update_, lateUpdate_;
  std::size_t passedOver_ = 0;  // components that are in the lists but disabled or destroyed

  std::vector<Ref<SceneObject>> doomed_;
  std::vector<Ref<Component>> doomedComponents_;
  std::multimap<double, Ref<SceneObject>> doomedLater_;
  std::multimap<double, DelayedCall> delayedCalls_;
  std::vector<SceneObject*> dead_;
  std::vector<Component*> deadComponents_;
};

}  // namespace engine
