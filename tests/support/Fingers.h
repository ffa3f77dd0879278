#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/device/Input.h"

#include <string_view>

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

// Simulates the player's fingers on the screen. They touch the interface where it is seen, and each step runs the
// frames that it needs. The test fails if it touches an object that lies under another one, because a player could not
// touch it either.
namespace Fingers {

// Where to touch: a point of the screen, in pixels from its lower left corner, or the middle of an object's collider.
class Place {
 public:
  Place(engine::Vector2 point) : point_(point) {}
  Place(const engine::SceneObject* object) : object_(object) {}
  Place(const engine::Component* component);

  engine::Vector2 Point() const;
  // nullptr if the place is a point.
  const engine::SceneObject* Object() const { return object_; }

 private:
  engine::Vector2 point_;
  const engine::SceneObject* object_ = nullptr;
};

void Press(const Place& place, int finger = 0);
void Move(const Place& place, int finger = 0);
void Release(int finger = 0);
// Presses and releases a finger.
void Click(const Place& place);
// Drags a finger from one place to the other within this time and releases it there.
void Drag(const Place& from, const Place& to, double seconds = 0.2);
void Hold(const Place& place, double seconds);

void Type(std::string_view utf8);
void Press(engine::Input::Key key);

}  // namespace Fingers
