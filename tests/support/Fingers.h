#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/device/Input.h"

#include <string_view>

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

// The player's fingers on the screen, for tests: they touch the interface where it is seen, and each step takes the
// frames that it needs. Touching something that lies under something else makes the test fail, as it would fail the
// player.
namespace Fingers {

// Where to touch: a point of the screen, in pixels from its lower left corner, or the middle of an object's collider.
class Place {
 public:
  Place(engine::Vector2 point) : point_(point) {}
  Place(const engine::SceneObject* object) : object_(object) {}
  Place(const engine::Component* component);

  engine::Vector2 Point() const;
  // Nothing for a point.
  const engine::SceneObject* Object() const { return object_; }

 private:
  engine::Vector2 point_;
  const engine::SceneObject* object_ = nullptr;
};

void Press(const Place& place, int finger = 0);
void Move(const Place& place, int finger = 0);
void Release(int finger = 0);
// Press and release.
void Click(const Place& place);
// From one place to another within so much time, and lets go there.
void Drag(const Place& from, const Place& to, double seconds = 0.2);
void Hold(const Place& place, double seconds);

void Type(std::string_view utf8);
void Press(engine::Input::Key key);

}  // namespace Fingers
