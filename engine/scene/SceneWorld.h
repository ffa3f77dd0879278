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

// The scene's life: makes objects and components, keeps them in step with the activity of what is above them, gives
// them their per-frame calls and ends them. Only the scene's own classes use it.
//
// Callbacks may do anything to the tree at any time. So whoever walks it makes a list first, then brings one after the
// other to the state that is right at that moment; and the memory of what is destroyed stays until the end of the
// frame, when no callback can be at work in it.
class SceneWorld {
 public:
  static SceneWorld& The();

  // Throws when it is gone.
  static void CheckParent(const SceneObject* parent);
  // Has no place in the tree yet.
  SceneObject* NewFreeObject(std::string name, bool asTemplate);
  // Not yet alive.
  Component* NewComponent(const ComponentType& type, SceneObject& object);

  // Links the object in as the last child or root.
  void Link(SceneObject& object, SceneObject* parent, Scene* scene);
  void Unlink(SceneObject& object);
  // Gives the object another place among its siblings.
  void Move(SceneObject& object, int index);

  // Brings the object and all below it in line with what is active now.
  void Refresh(SceneObject& top);
  void Refresh(Component& component);

  // Calls an operation by name; what it throws is logged.
  static void Call(Component& component, const OperationDeclaration& operation, const std::any& argument);

  void Destroy(SceneObject& object, float seconds);
  void Destroy(Component& component);
  void DestroyNow(SceneObject& object);
  void DestroyNow(Component& component);
  // For templates, which have no life to end.
  void Discard(SceneObject& templateRoot);

  void Invoke(Component& component, std::string_view operation, double seconds);
  void CancelInvoke(const Component& component);

  void Load(const std::string& scene);
  bool IsLoading() const { return !nextScene_.empty(); }
  void RunFrame();
  void Reset();

  // Times closer together than this are the same.
  static constexpr double kSameTime = 1e-6;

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
  // OnDestroy and what is tied to it.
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

  std::uint32_t created_ = 0;      // components so far
  std::uint32_t treeChanges_ = 0;  // counts up when something joins the tree or moves in it
  bool inFrame_ = false;
  std::string nextScene_;
  std::shared_ptr<const Template> nextTemplate_;
  double sinceFixedStep_ = 0;

  std::vector<Component*> new_;  // waiting for Start
  UpdateList fixedUpdate_, update_, lateUpdate_;
  std::size_t passedOver_ = 0;  // listed, but switched off or gone

  std::vector<Ref<SceneObject>> doomed_;
  std::vector<Ref<Component>> doomedComponents_;
  std::multimap<double, Ref<SceneObject>> doomedLater_;
  std::multimap<double, DelayedCall> delayedCalls_;
  std::vector<SceneObject*> dead_;
  std::vector<Component*> deadComponents_;
};

}  // namespace engine
