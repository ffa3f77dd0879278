#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;

// A scene: a name and the objects that have no parent. Its objects are made from the template "Scenes/<name>".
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

// All scenes, and the frames in which they live.
namespace Scenes {

Scene& Active();
// At the end of the frame the objects of the current scene are destroyed, save those that are kept across scenes, and
// the scene's own come to life. An unknown name throws at once.
void Load(const std::string& name);
bool IsLoading();
// Called after a scene's objects are awake, with the scene's name. For as long as the process runs.
void WhenLoaded(std::function<void(const std::string&)> handler);
// The object of that name, active ones only, or a path from a root ("Town/Ground"); nothing when there is none.
SceneObject* Find(std::string_view name);
// Active objects only, those that are kept across scenes too.
SceneObject* FindWithTag(std::string_view tag);
std::vector<SceneObject*> FindAllWithTag(std::string_view tag);

// One frame: physics in its fixed steps, Start of what is new, Update, routines, animation, LateUpdate, destruction,
// drawing, waits for the end of the frame. Turns the clock with it.
void RunFrame();
// For tests, with the clock in hand: frames of a sixtieth of a second until so much game time has passed; with 0 one
// frame in which no time passes.
void Run(double seconds = 0);
// Destroys everything, kept objects too, and starts again with an empty scene.
void Reset();

// Game time between two fixed steps, in seconds.
inline constexpr double kFixedStep = 0.02;

// Other rooms of the engine take part in the frame through these; they run in the order of registration.
enum class Phase { Input, FixedStep, Update, Animation, Render, EndOfFrame };
void AddToFrame(Phase phase, void (*step)());
// Adds to what Reset clears.
void AddToReset(void (*clear)());

}  // namespace Scenes
}  // namespace engine
