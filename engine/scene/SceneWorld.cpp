/*
 * Owns the objects and components and takes them through their lives: created in pool memory,
 * linked into a tree, awakened, started, updated, ended, buried and finally freed. Refresh()
 * compares what should be active with what is, and makes the callbacks for the difference.
 * Callbacks may create, move or destroy anything, so flags are set before a callback and checked
 * again after it. Destruction therefore only marks and unlinks, and the memory stays valid until
 * FreeDead(). RunFrame() fixes the order of the phases, with the change of scenes and the freeing
 * at its end.
 */
#include "engine/scene/SceneWorld.h"

#include "engine/platform/log/Census.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/RoutineScheduler.h"
#include "engine/scene/Copies.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

#include <algorithm>
#include <new>
#include <stdexcept>

namespace engine {
namespace {

// Calls a function of a component. An exception ends only this call and is logged.
template <class Call>
void CallLogged(const Component& component, const char* operation, Call call) {
  try {
    call();
  } catch (...) {
    LogException(component.Type().Name() + "." + operation);
  }
}

// A list of the objects in one tree, for use within a function. Most trees are small and need no allocation for it.
struct TreeList {
  // Reserves the whole buffer at once. Growing step by step would waste it, because a monotonic
  // buffer does not reuse what the vector gives up. From the 17th object on, the list moves to
  // allocated memory.
  TreeList() { Objects.reserve(Room.size()); }

  std::array<SceneObject*, 16> Room;
  std::pmr::monotonic_buffer_resource Memory{Room.data(), sizeof(Room)};
  std::pmr::vector<SceneObject*> Objects{&Memory};
};

void Collect(SceneObject& object, std::pmr::vector<SceneObject*>& all) {
  all.push_back(&object);
  for (SceneObject* child = object.FirstChild(); child; child = child->NextSibling()) Collect(*child, all);
}

}  // namespace

SceneWorld& SceneWorld::The() {
  // Never destroyed, so that the process does not spend time on destroying the scene when it ends.
  static SceneWorld& world = *new SceneWorld;
  return world;
}

// Creation.

void SceneWorld::CheckParent(const SceneObject* parent) {
  if (parent && parent->destroyed_)
    throw std::logic_error("Nothing can come below " + parent->name_ + ", which is gone");
}

SceneObject* SceneWorld::NewFreeObject(std::string name, bool asTemplate) {
  // The object starts inactive and outside any tree. The caller has to link it, or Refresh() will
  // never activate it.
  auto* object = new (Pool::Take(sizeof(SceneObject))) SceneObject;
  object->name_ = std::move(name);
  object->isTemplate_ = asTemplate;
  Census::Add(Census::Kind::Objects, 1);
  return object;
}

Component* SceneWorld::NewComponent(const ComponentType& type, SceneObject& object) {
  if (object.destroyed_) throw std::logic_error("A component of type " + type.name_ + " for an object that is gone");
  void* place = Pool::Take(type.size_);
  Component* component = nullptr;
  try {
    component = type.make_(place);
  } catch (...) {
    // The place is not yet owned by any component, so it must go back to the pool by hand.
    Pool::GiveBack(place, type.size_);
    throw;
  }
  if (!component) {
    Pool::GiveBack(place, type.size_);
    throw std::logic_error("Components of type " + type.name_ + " are made in its derived types only");
  }
  // The constructor has already run inside make_, before these fields are filled in.
  component->type_ = &type;
  if (!type.isBaseKnown_) type.FindBase(*component);
  component->object = &object;
  component->order_ = ++created_;
  // Appends at the end, so that callbacks and messages reach components in the order in which they
  // were added.
  Component** last = &object.components_;
  while (*last) last = &(*last)->next_;
  *last = component;
  // Lets EndTree() notice a component that a callback adds to an object which is being destroyed.
  treeChanges_++;
  Census::Add(Census::Kind::Components, 1);
  return component;
}

// The tree.

void SceneWorld::Link(SceneObject& object, SceneObject* parent, Scene* scene) {
  treeChanges_++;
  object.parent_ = parent;
  // Only roots know their scene. Objects below reach it through their root, so moving a tree
  // changes just this one field.
  object.scene_ = parent ? nullptr : scene;
  SceneObject*& first = parent ? parent->firstChild_ : scene->firstRoot_;
  SceneObject*& last = parent ? parent->lastChild_ : scene->lastRoot_;
  object.previous_ = last;
  object.next_ = nullptr;
  (last ? last->next_ : first) = &object;
  last = &object;
  (parent ? parent->childCount_ : scene->rootCount_)++;
}

void SceneWorld::Unlink(SceneObject& object) {
  SceneObject* parent = object.parent_;
  Scene* scene = object.scene_;
  // Neither a parent nor a scene means that the object is in no list, so there is nothing to undo.
  if (!parent && !scene) return;
  (object.previous_ ? object.previous_->next_ : parent ? parent->firstChild_ : scene->firstRoot_) = object.next_;
  (object.next_ ? object.next_->previous_ : parent ? parent->lastChild_ : scene->lastRoot_) = object.previous_;
  (parent ? parent->childCount_ : scene->rootCount_)--;
  // The object keeps its own links, so that a loop that destroys the children one by one still finds the next one.
  object.parent_ = nullptr;
  object.scene_ = nullptr;
}

void SceneWorld::Move(SceneObject& object, int index) {
  SceneObject* parent = object.parent_;
  Scene* scene = object.scene_;
  if (!parent && !scene) return;
  // The index counts without the object itself. Moving A to 1 in A, B, C leaves B, C, picks C as
  // `next` and gives B, A, C. A negative index means the front, and one past the end leaves the
  // object last.
  Unlink(object);
  SceneObject* next = parent ? parent->firstChild_ : scene->firstRoot_;
  for (; next && index > 0; index--) next = next->next_;
  Link(object, parent, scene);
  if (!next) return;
  // Moves the object from the end to its place before `next`.
  SceneObject*& first = parent ? parent->firstChild_ : scene->firstRoot_;
  SceneObject*& last = parent ? parent->lastChild_ : scene->lastRoot_;
  // There is another object before this one in the list, since `next` was found, so the new last
  // one is not null.
  last = object.previous_;
  last->next_ = nullptr;
  object.previous_ = next->previous_;
  object.next_ = next;
  (next->previous_ ? next->previous_->next_ : first) = &object;
  next->previous_ = &object;
}

// Activity.

bool SceneWorld::ShouldBeActive(const SceneObject& object) {
  if (!object.activeSelf_ || object.ending_ || object.isTemplate_) return false;
  // Looks only one level up, so the parent's own flag must be settled before its children are
  // asked.
  return object.parent_ ? object.parent_->active_ : object.scene_ != nullptr;
}

void SceneWorld::Mark(SceneObject& object, bool active, std::pmr::vector<SceneObject*>& changed) {
  // Set before going down, because ShouldBeActive() reads this flag for the children. A child that
  // is switched off itself stays as it is, with everything below it.
  object.active_ = active;
  changed.push_back(&object);
  for (SceneObject* child = object.firstChild_; child; child = child->next_) {
    if (child->active_ != active && ShouldBeActive(*child) == active) Mark(*child, active, changed);
  }
}

void SceneWorld::Refresh(SceneObject& top) {
  bool active = ShouldBeActive(top);
  if (active == top.active_) return;
  if (!top.firstChild_) {
    top.active_ = active;
    return RefreshComponents(top);
  }
  TreeList changed;
  // Sets all flags in the tree before the first callback, so that an Awake already sees the other
  // objects as active. If a callback changes the activity again, the later components are treated
  // by the flags as they are then.
  Mark(top, active, changed.Objects);
  for (SceneObject* object : changed.Objects) RefreshComponents(*object);
}

void SceneWorld::RefreshComponents(SceneObject& object) {
  if (!object.active_ && object.routines_) RoutineScheduler::StopAll(object);
  for (Component* component = object.components_; component; component = component->next_) Refresh(*component);
}

void SceneWorld::Refresh(Component& component) {
  if (component.ended_) return;
  if (component.object->active_ && !component.awake_) {
    // Set before the call, so that a Refresh() from within Awake does not awaken the component a
    // second time.
    component.awake_ = true;
    CallLogged(component, "Awake", [&] { component.Awake(); });
  }
  // Awake may have disabled or destroyed the component or deactivated its object, so everything is
  // read again.
  bool live = component.enabled_ && component.object->active_ && !component.ended_;
  if (live == component.live_) return;
  // Also set before the callbacks: an OnEnable that disables its own component gets a complete
  // OnDisable from the nested call.
  component.live_ = live;
  if (live) {
    // A component that has not started waits in new_ for StartNew(). One that has started goes
    // straight back into its lists.
    if (component.type_->calls_.Any() && !component.listed_) {
      if (component.started_) {
        List(component);
      } else {
        new_.push_back(&component);
      }
    } else if (component.listed_) {
      // Still in its lists from before it was disabled, so it needs no new entry. passedOver_
      // counts the listed components that are not live.
      passedOver_--;
    }
    CallLogged(component, "OnEnable", [&] { component.OnEnable(); });
  } else {
    // The entry stays in the lists, which may be running at this moment. SweepLists() clears it
    // out later.
    if (component.listed_) passedOver_++;
    CallLogged(component, "OnDisable", [&] { component.OnDisable(); });
    component.RunEndings(false);
  }
}

void SceneWorld::List(Component& component) {
  const ComponentType::Calls& calls = component.type_->calls_;
  // A component that only has a Start is in no list. It must not be marked as listed, because passedOver_ would then
  // count it.
  component.listed_ = calls.fixedUpdate || calls.update || calls.lateUpdate;
  if (calls.fixedUpdate) fixedUpdate_.Add(component);
  if (calls.update) update_.Add(component);
  if (calls.lateUpdate) lateUpdate_.Add(component);
}

// Destruction.

void SceneWorld::Destroy(SceneObject& object, float seconds) {
  if (object.isTemplate_) throw std::logic_error("A part of a template is not destroyed: " + object.name_);
  if (seconds > 0) {
    // Both queues are checked for objects that are gone by the time their turn comes, so
    // destroying an object twice does no harm.
    doomedLater_.emplace(Clock::Time() + seconds, &object);
  } else {
    doomed_.emplace_back(&object);
  }
}

void SceneWorld::Destroy(Component& component) { doomedComponents_.emplace_back(&component); }

void SceneWorld::DestroyNow(SceneObject& object) {
  if (object.destroyed_) return;
  if (object.isTemplate_) throw std::logic_error("A part of a template is not destroyed: " + object.name_);
  // From here on, no callback can activate anything in this object again.
  object.ending_ = true;
  // With ending_ set, nothing in this tree should be active any more, so this makes the OnDisable
  // calls for the whole tree before the first OnDestroy.
  Refresh(object);
  // A callback may have destroyed the object already.
  if (!object.destroyed_) EndTree(object);
  // A callback may have destroyed this object or one above it meanwhile. It is then already due to
  // be freed, and a second entry in dead_ would free it twice.
  if (object.destroyed_) return;
  Unlink(object);
  Bury(object);
  dead_.push_back(&object);
}

void SceneWorld::EndTree(SceneObject& top) {
  TreeList list;
  auto& all = list.Objects;
  // Starting one below the counter forces the first pass. If an OnDestroy adds a child while the
  // counter is 7, it becomes 8 and another pass ends the newcomer. Components that have ended
  // already are skipped in it.
  for (std::uint32_t seen = treeChanges_ - 1; seen != treeChanges_ && !top.destroyed_;) {
    seen = treeChanges_;
    all.clear();
    Collect(top, all);
    for (SceneObject* object : all) {
      // A callback may have destroyed the object already or moved it out of this tree.
      if (object->destroyed_ || (treeChanges_ != seen && !object->IsChildOf(&top))) continue;
      for (Component* component = object->components_; component; component = component->next_) End(*component);
    }
  }
}

void SceneWorld::End(Component& component) {
  // OnDisable may still be due, if the object is destroyed by the OnDisable of another component.
  if (component.live_) Refresh(component);
  // The OnDisable just above may have ended the component itself.
  if (component.ended_) return;
  component.ended_ = true;
  // A component that was never awake gets no OnDestroy, as it had no chance to set anything up.
  if (component.awake_) CallLogged(component, "OnDestroy", [&] { component.OnDestroy(); });
  component.RunEndings(true);
}

void SceneWorld::Bury(SceneObject& object) {
  object.destroyed_ = true;
  // Must come before the list of watchers is cleared, because it goes through that list.
  object.PlaceChanged();
  object.placeWatchers_ = nullptr;  // the watchers may outlive the object
  object.EndLife();
  for (Component* component = object.components_; component; component = component->next_) component->EndLife();
  // The children stay linked below the object, so that Free() still finds them. Only the top of a
  // destroyed tree goes into dead_.
  for (SceneObject* child = object.firstChild_; child; child = child->next_) Bury(*child);
}

void SceneWorld::DestroyNow(Component& component) {
  SceneObject& object = *component.object;
  if (object.isTemplate_) throw std::logic_error("A part of a template is not destroyed: " + object.name_);
  // Not the same as ended_: a component whose end has run can still be in its object's list, and
  // removed_ tells that it was taken out.
  if (component.removed_) return;
  if (object.routines_) RoutineScheduler::StopAll(component);
  // Makes the next Refresh() see the component as no longer live, and keeps later ones from
  // enabling it again.
  component.enabled_ = false;
  if (component.live_) Refresh(component);
  End(component);
  // If a callback has destroyed the whole object, the component is freed together with it and must
  // not be queued here as well.
  if (component.removed_ || object.destroyed_) return;
  component.removed_ = true;
  Component** link = &object.components_;
  while (*link != &component) link = &(*link)->next_;
  // The component keeps its own link, for loops that are going through the components at this moment.
  *link = component.next_;
  component.EndLife();
  deadComponents_.push_back(&component);
}

void SceneWorld::Discard(SceneObject& templateRoot) {
  // Parts of templates never awake, so no callbacks are due and the memory can be freed at once.
  Bury(templateRoot);
  Free(templateRoot);
}

void SceneWorld::Free(Component& component) {
  // Gives the start of the complete object, which is the address that came from the pool. A
  // derived type with several bases may have its Component part further in. This and the size must
  // be read before the destructor runs.
  void* place = dynamic_cast<void*>(&component);
  std::size_t size = component.type_->size_;
  Census::Add(Census::Kind::Components, -1);
  component.~Component();
  Pool::GiveBack(place, size);
}

void SceneWorld::Free(SceneObject& object) {
  // std::exchange moves on to the next one before the current one is freed, since its link is gone
  // afterwards.
  for (SceneObject* child = object.firstChild_; child;) Free(*std::exchange(child, child->next_));
  for (Component* component = object.components_; component;) Free(*std::exchange(component, component->next_));
  Census::Add(Census::Kind::Objects, -1);
  object.~SceneObject();
  Pool::GiveBack(&object, sizeof(SceneObject));
}

void SceneWorld::SweepLists() {
  // Without disabled entries the lists need no pass, which is the usual case in a quiet frame.
  if (!passedOver_) return;
  for (UpdateList* list : {&fixedUpdate_, &update_, &lateUpdate_}) list->Sweep();
  passedOver_ = 0;
}

void SceneWorld::FreeDead() {
  SweepLists();
  // Destructors may destroy further objects.
  while (!dead_.empty() || !deadComponents_.empty()) {
    // The lists and new_ hold plain pointers, so they must let go of dead components before these
    // are freed. This is repeated in each round, because destructors may have ended more of them.
    SweepLists();
    std::erase_if(new_, [](const Component* component) { return component->ended_; });
    // Works on a batch taken out of the member, so that destructors can add to the queue
    // meanwhile. Components go before the objects of the same batch, which they still point to.
    for (Component* component : std::exchange(deadComponents_, {})) Free(*component);
    for (SceneObject* object : std::exchange(dead_, {})) Free(*object);
  }
}

// Delayed calls by name.

void SceneWorld::Invoke(Component& component, std::string_view operation, double seconds) {
  // The name is looked up now, so a wrong one throws here at the caller and not later in the
  // frame.
  const OperationDeclaration* found = component.type_->FindOperation(operation);
  if (!found) throw std::invalid_argument(fmt::format("{} has no operation {}", component.type_->name_, operation));
  delayedCalls_.emplace(Clock::Time() + seconds, DelayedCall{&component, found});
}

void SceneWorld::CancelInvoke(const Component& component) {
  // Drops all waiting calls to this component, whatever their operation.
  std::erase_if(delayedCalls_, [&](const auto& entry) { return entry.second.Target == &component; });
}

void SceneWorld::RunDelayedCalls() {
  // Calls that are added meanwhile wait for the next frame, even without a delay.
  std::vector<DelayedCall> due;
  while (!delayedCalls_.empty() && delayedCalls_.begin()->first <= Clock::Time() + Clock::kSameTime) {
    due.push_back(std::move(delayedCalls_.begin()->second));
    delayedCalls_.erase(delayedCalls_.begin());
  }
  for (DelayedCall& call : due) {
    // An earlier call of this batch may have destroyed the target. Its call is then dropped.
    if (Component* target = call.Target.Get()) Call(*target, *call.Operation, {});
  }
}

void SceneWorld::Call(Component& component, const OperationDeclaration& operation, const std::any& argument) {
  CallLogged(component, operation.Name.c_str(), [&] { operation.Call(component, argument); });
}

// The frame.

void SceneWorld::RunFrame() {
  if (inFrame_) throw std::logic_error("A frame runs already.");
  inFrame_ = true;
  // Clears inFrame_ even after an exception, so that the next frame can run.
  auto done = [](bool* mark) { *mark = false; };
  std::unique_ptr<bool, decltype(done)> mark(&inFrame_, done);
  Clock::BeginFrame();
  MainThread::RunPosted();
  RunSteps(Scenes::Phase::Input);
  RunFixedSteps();
  // Comes before Update, so that a component has had its Start before its first update. New
  // components miss the fixed steps above, because only List() enters them there.
  StartNew();
  update_.Run("Update", [](Component& component) { component.Update(); });
  RunSteps(Scenes::Phase::Update);
  RunDelayedCalls();
  RoutineScheduler::RunDue();
  RunSteps(Scenes::Phase::Animation);
  lateUpdate_.Run("LateUpdate", [](Component& component) { component.LateUpdate(); });
  // After LateUpdate and before drawing, so that objects destroyed in this frame are no longer
  // drawn.
  DestroyDoomed();
  RunSteps(Scenes::Phase::Render);
  RoutineScheduler::RunEndOfFrame();
  RunSteps(Scenes::Phase::EndOfFrame);
  // Waits until all phases are over, because it destroys the active scene under them. If it
  // throws, the frame still reaches the freeing below.
  if (IsLoading()) {
    try {
      ChangeScene();
    } catch (...) {
      LogException("Scenes.Load");
    }
  }
  // Only now does no loop of the frame hold pointers to dead objects any more.
  FreeDead();
}

void SceneWorld::RunSteps(Scenes::Phase phase) {
  auto& steps = Steps[static_cast<int>(phase)];
  // Goes by index and reads the size each time, because a step may add another one and make the
  // vector move.
  for (std::size_t i = 0; i < steps.size(); i++) {
    try {
      steps[i]();
    } catch (...) {
      LogException("Scenes.RunFrame");
    }
  }
}

void SceneWorld::RunFixedSteps() {
  // What is left over carries on to the next frame. With 0.045 seconds per frame, the first runs
  // two steps and keeps 0.005. The second starts from 0.05, runs two again and keeps 0.01. A short
  // frame may run none.
  for (sinceFixedStep_ += Clock::DeltaTime(); sinceFixedStep_ >= Scenes::kFixedStep;
       sinceFixedStep_ -= Scenes::kFixedStep) {
    fixedUpdate_.Run("FixedUpdate", [](Component& component) { component.FixedUpdate(); });
    RunSteps(Scenes::Phase::FixedStep);
    RoutineScheduler::RunFixedStep();
  }
}

void SceneWorld::StartNew() {
  if (new_.empty()) return;
  auto byOrder = [](const Component* a, const Component* b) { return a->order_ < b->order_; };
  // Objects can become active in another order than the one in which their components were
  // created. Start follows the order of creation.
  if (!std::is_sorted(new_.begin(), new_.end(), byOrder)) std::sort(new_.begin(), new_.end(), byOrder);
  // Components that are created by a Start are started in this loop, too.
  for (std::size_t i = 0; i < new_.size(); i++) {
    Component& component = *new_[i];
    // A component that was disabled and enabled again before its Start is in new_ twice, and the
    // second entry is skipped here. One that is disabled now is dropped, and Refresh() adds it
    // again when it is enabled.
    if (!component.live_ || component.started_) continue;
    component.started_ = true;
    // Comes before Start, so that a Start that disables its component finds listed_ set and
    // passedOver_ is counted correctly.
    List(component);
    if (component.type_->calls_.start) CallLogged(component, "Start", [&] { component.Start(); });
  }
  new_.clear();
}

void SceneWorld::DestroyDoomed() {
  while (!doomedLater_.empty() && doomedLater_.begin()->first <= Clock::Time() + Clock::kSameTime) {
    doomed_.push_back(doomedLater_.begin()->second);
    doomedLater_.erase(doomedLater_.begin());
  }
  // OnDestroy may call Destroy() for other objects. This loop destroys them, too.
  while (!doomed_.empty() || !doomedComponents_.empty()) {
    // Takes the whole queue out first, since DestroyNow() may add to it through callbacks. An
    // entry whose target is already gone is empty and skipped.
    for (auto& doomed : std::exchange(doomedComponents_, {})) {
      if (doomed) DestroyNow(*doomed);
    }
    for (auto& doomed : std::exchange(doomed_, {})) {
      if (doomed) DestroyNow(*doomed);
    }
  }
}

void SceneWorld::Load(const std::string& scene) {
  // The template is loaded at once, but the scene changes only at the end of the frame. A later
  // successful Load() in the same frame replaces this one.
  nextTemplate_ = Resources::Load<Template>("Scenes/" + scene);
  if (!nextTemplate_) throw std::invalid_argument(fmt::format("There is no scene '{}'", scene));
  nextScene_ = scene;
}

void SceneWorld::ChangeScene() {
  // Roots() returns a copy, so the list can shrink meanwhile. A root that a callback has already
  // destroyed is still in memory, and DestroyNow() returns at once for it.
  for (SceneObject* root : Active.Roots()) DestroyNow(*root);
  // Runs the destructors of the old scene and returns its memory to the pool before the new
  // objects are made.
  FreeDead();
  Active.name_ = std::exchange(nextScene_, {});
  // Emptied before any new object awakes, so that a Load() from an Awake is kept for a later
  // change. The local pointer keeps the template alive while it is copied.
  std::shared_ptr<const Template> scene = std::exchange(nextTemplate_, {});
  Copies copies;
  std::vector<SceneObject*> roots;
  if (scene->IsScene()) {
    // The root of a scene template is only a container: its children become the roots. Any other
    // template becomes a single root.
    for (SceneObject* root : scene->Root().Children()) roots.push_back(copies.Add(*root, false));
  } else {
    roots.push_back(copies.Add(scene->Root(), false));
  }
  // Waits until all roots are copied, because objects below different roots may refer to each
  // other.
  copies.RedirectReferences();
  // All objects are in the tree before the first one awakes.
  for (SceneObject* root : roots) Link(*root, nullptr, &Active);
  for (SceneObject* root : roots) {
    // The Awake of an earlier root may have destroyed this one.
    if (!root->destroyed_) Refresh(*root);
  }
  for (std::size_t i = 0; i < LoadedHandlers.size(); i++) {
    try {
      LoadedHandlers[i](Active.name_);
    } catch (...) {
      LogException("Scenes.WhenLoaded");
    }
  }
}

void SceneWorld::Reset() {
  // A running frame still goes through the lists and objects that would be freed here.
  if (inFrame_) throw std::logic_error("The scene cannot be reset from within a frame.");
  // Each scene is cleared twice, because callbacks may create new objects meanwhile.
  for (Scene* scene : {&Active, &Kept, &Active, &Kept}) {
    for (SceneObject* root : scene->Roots()) DestroyNow(*root);
  }
  RoutineScheduler::Reset();
  for (void (*clear)() : Clears) clear();
  // Callbacks during the clearing above may have filled these queues again, so they are emptied
  // after it.
  delayedCalls_.clear();
  doomed_.clear();
  doomedComponents_.clear();
  doomedLater_.clear();
  FreeDead();
  Active.name_.clear();
  nextScene_.clear();
  nextTemplate_.reset();
  // Drops the part of a fixed step left over, so that the next run starts its steps from zero.
  sinceFixedStep_ = 0;
}

}  // namespace engine
