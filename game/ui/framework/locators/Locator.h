#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/framework/locators/HangingPlace.h"

// A mark of the interface for an object in the town. It hangs above the object, or points to it from the edge of the
// screen.
class Locator : public WidgetBase {
 public:
  engine::Ref<engine::SceneObject> attachTo;

  // Where to put a round mark, and the rotation in degrees that points its lower side at the object. The whole mark is
  // on the screen and, if there is room, clear of the HUD's buttons and of the signs.
  struct Edge {
    engine::Vector2 place;
    float angle = 0;
    bool isClear = true;  // false if there was no room, and the mark would lie over others
  };
  // Whether the mark may hang above the object itself or has to keep to the edge of the screen.
  enum class Hangs { AtEdge, OverThing };
  static Edge FindEdge(HangingPlace& room, engine::Vector2 point, float radius, Hangs hangs = Hangs::AtEdge);
  // Returns the radius of the circle collider on this object, with a small margin.
  static float RadiusOf(const engine::SceneObject* object);

  void OnDisable() override { room_.Leave(); }

 protected:
  // Sets the part that grows and shrinks. It is hidden at first.
  void SetView(engine::SceneObject* view);
  // Lets the mark grow, or shrink and disappear. Returns `visible`.
  bool UpdateVisibility(bool visible);
  bool IsVisible() const { return isVisible; }
  void MoveTo(engine::Vector2 point) const;
  // Moves the camera to the object.
  void LookThere() const;

  HangingPlace room_{HangingPlace::Rank::Mark};

 private:
  engine::Ref<engine::SceneObject> view_;
  int tweenID = 0;
  bool isVisible = false;
};
