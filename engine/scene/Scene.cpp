/*
 * Finds objects by name, path, tag or condition, and passes loading, frames and reset on to the
 * one SceneWorld, which holds the state. A search goes through the roots of the active scene first
 * and then through the kept ones, so an object of the active scene wins over a kept one of the
 * same name. Run() turns the clock itself before each frame and stops once enough game time has
 * passed.
 */
#include "engine/scene/Scene.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneWorld.h"

namespace engine {

std::vector<SceneObject*> Scene::Roots() const {
  std::vector<SceneObject*> roots;
  for (SceneObject* root = firstRoot_; root; root = root->NextSibling()) roots.push_back(root);
  return roots;
}

namespace Scenes {
namespace {

constexpr double kFrame = 1.0 / 60;

// Adds all active objects for which the condition holds to `found`, depth first. With `onlyOne`, stops after the first.
template <class Condition>
void Search(SceneObject* object, const Condition& condition, bool onlyOne, std::vector<SceneObject*>& found) {
  // Also goes through the siblings that follow `object`, so the first root is enough to reach a
  // whole scene. Skipping an inactive object skips everything below it, which cannot be active
  // either.
  for (; object; object = object->NextSibling()) {
    if (!object->IsActive()) continue;
    if (condition(*object)) found.push_back(object);
    if (onlyOne && !found.empty()) return;
    Search(object->FirstChild(), condition, onlyOne, found);
  }
}

template <class Condition>
std::vector<SceneObject*> SearchAll(const Condition& condition, bool onlyOne) {
  std::vector<SceneObject*> found;
  for (const Scene* scene : {&SceneWorld::The().Active, &SceneWorld::The().Kept}) {
    std::vector<SceneObject*> roots = scene->Roots();
    if (!roots.empty() && !(onlyOne && !found.empty())) Search(roots.front(), condition, onlyOne, found);
  }
  return found;
}

SceneObject* FindByPath(std::string_view path) {
  auto slash = path.find('/');
  for (const Scene* scene : {&SceneWorld::The().Active, &SceneWorld::The().Kept}) {
    // Several roots may have the same name. If one has no active object at the rest of the path,
    // the next one is tried.
    for (SceneObject* root : scene->Roots()) {
      if (root->Name() != path.substr(0, slash)) continue;
      SceneObject* found = root->Find(path.substr(slash + 1));
      if (found && found->IsActive()) return found;
    }
  }
  return nullptr;
}

}  // namespace

Scene& Active() { return SceneWorld::The().Active; }
bool IsLoading() { return SceneWorld::The().IsLoading(); }
void Load(const std::string& name) { SceneWorld::The().Load(name); }

void WhenLoaded(std::function<void(const std::string&)> handler) {
  SceneWorld::The().LoadedHandlers.push_back(std::move(handler));
}

SceneObject* Find(std::string_view name) {
  if (name.find('/') != name.npos) return FindByPath(name);
  auto found = SearchAll([&](const SceneObject& object) { return object.Name() == name; }, true);
  return found.empty() ? nullptr : found.front();
}

SceneObject* FindWithTag(std::string_view tag) {
  auto found = SearchAll([&](const SceneObject& object) { return object.Tag() == tag; }, true);
  return found.empty() ? nullptr : found.front();
}

std::vector<SceneObject*> FindAllWithTag(std::string_view tag) {
  return FindAll([&](const SceneObject& object) { return object.Tag() == tag; });
}

std::vector<SceneObject*> FindAll(const std::function<bool(const SceneObject&)>& condition) {
  return SearchAll(condition, false);
}

void RunFrame() { SceneWorld::The().RunFrame(); }

void Run(double seconds) {
  if (seconds <= 0) return RunFrame();
  if (Clock::TimeScale() == 0) throw std::logic_error("Game time stands still: it will never pass.");
  // The end is set a little early, so that rounding does not cost an extra frame. At normal speed,
  // Run(0.05) takes three frames of 1/60, even if their sum comes out slightly below 0.05.
  for (double end = Clock::Time() + seconds - Clock::kSameTime; Clock::Time() < end;) {
    Clock::Turn(kFrame);
    RunFrame();
  }
}

void Reset() { SceneWorld::The().Reset(); }

bool AddToFrame(Phase phase, void (*step)()) {
  // The() creates the world on first use, so this also works while static variables are being
  // initialised.
  SceneWorld::The().Steps[static_cast<int>(phase)].push_back(step);
  return true;
}

bool AddToReset(void (*clear)()) {
  SceneWorld::The().Clears.push_back(clear);
  return true;
}

}  // namespace Scenes
}  // namespace engine
