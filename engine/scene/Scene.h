#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;

// A scene: its name and its root objects, which have no parent. Loading a scene copies the template "Scenes/<name>".
class Scene {
 public:
  const std::string& Name() const { return name_; }
  std::vector<SceneObject*> Roots() const;

 private:
  friend class SceneObject;
  friend class SceneWorld;
  std::string name_;
  SceneObject *firstRoot_ = nullptr, *lastRoot_ = nullptr;
  int rootCount_ = 0;
};

// Changes scenes, finds objects in them and runs the frames.
namespace Scenes {

Scene& Active();
// Changes the scene at the end of the frame: destroys the objects of the current scene, except those that are kept
// across scenes, and creates those of the new scene. Throws at once if there is no scene of that name.
void Load(const std::string& name);
bool IsLoading();
// Calls `handler` with the scene's name after each change of scenes, when the new objects are awake. A handler cannot
// be removed.
void WhenLoaded(std::function<void(const std::string&)> handler);
// Returns the first active object of that name, or at a path from a root ("Town/Ground"); nullptr if there is none.
SceneObject* Find(std::string_view name);
// Search the active objects only, including those that are kept across scenes.
SceneObject* FindWithTag(std::string_view tag);
std::vector<SceneObject*> FindAllWithTag(std::string_view tag);
std::vector<SceneObject*> FindAll(const std::function<bool(const SceneObject&)>& condition);

// Runs one frame: advances the clock, then physics in its fixed steps, Start of new components, Update, routines,
// animation, LateUpdate, destruction, drawing, and the routines that wait for the end of the frame.
void RunFrame();
// For tests that use Clock::TurnByHand(): runs frames of 1/60 second until `seconds` of game time have passed. With 0,
// runs one frame in which no time passes.
void Run(double seconds = 0);
// Destroys all objects, including those kept across scenes, and starts again with an empty scene.
void Reset();

// Game time between two fixed steps, in seconds.
inline constexpr double kFixedStep = 0.02;

// AddToFrame() adds a step to a phase of the frame. Steps of one phase run in the order in which they were added.
// Returns true, so that a static variable can be initialised with it to add the step only once.
enum class Phase { Input, FixedStep, Update, Animation, Render, EndOfFrame };
bool AddToFrame(Phase phase, void (*step)());
// Adds a function that Reset() calls. Returns true, too.
bool AddToReset(void (*clear)());

}  // namespace Scenes
}  // namespace engine
