/*
 * Turns gestures into input events and runs the engine after each, so that the interface has
 * reacted when a call returns. Click, Drag and Hold are built from Press, Move and Release. Only
 * Press checks that nothing covers the object, so a drag may pass over others.
 */
#include "tests/support/Fingers.h"

#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace Fingers {

using engine::Vector2;
using engine::Scenes::Run;

namespace {

constexpr double kFrame = 1.0 / 60;

// Fails the test if a finger at this place would touch another object than the place's own.
void CheckFree(const Place& place) {
  // A bare point names no object that could be covered.
  if (!place.Object()) return;
  const engine::SceneObject* met = engine::InterfaceInput::ObjectAt(place.Point());
  EXPECT_EQ(met, place.Object()) << "A finger on " << place.Object()->Name() << " would touch "
                                 << (met ? met->Name() : "nothing");
}

}  // namespace

Place::Place(const engine::Component* component) : object_(component->object) {}

Vector2 Place::Point() const {
  if (!object_) return point_;
  std::optional<Vector2> point = engine::Finger::PointOf(*object_);
  EXPECT_TRUE(point) << "No event camera sees " << object_->Name();
  return point.value_or(Vector2());
}

void Press(const Place& place, int finger) {
  CheckFree(place);
  engine::Input::TouchDown(finger, place.Point());
  Run(kFrame);
}

void Move(const Place& place, int finger) {
  engine::Input::TouchMove(finger, place.Point());
  Run(kFrame);
}

void Release(int finger) {
  engine::Input::TouchUp(finger);
  Run(kFrame);
}

void Click(const Place& place) {
  Press(place);
  Release();
}

void Drag(const Place& from, const Place& to, double seconds) {
  // Both ends are read before the finger goes down, so an object that moves along does not bend
  // the path.
  Vector2 start = from.Point(), way = to.Point() - start;
  Press(from);
  // The default 0.2 seconds make 12 moves of a frame each. At least one move is needed to reach
  // the end.
  int steps = std::max(static_cast<int>(std::lround(seconds / kFrame)), 1);
  for (int i = 1; i <= steps; i++) Move(start + way * (static_cast<float>(i) / static_cast<float>(steps)));
  Release();
}

void Hold(const Place& place, double seconds) {
  Press(place);
  Run(seconds);
  Release();
}

void Type(std::string_view utf8) {
  engine::Input::Type(utf8);
  Run(kFrame);
}

void Press(engine::Input::Key key) {
  engine::Input::Press(key);
  Run(kFrame);
  engine::Input::Release(key);
}

}  // namespace Fingers
