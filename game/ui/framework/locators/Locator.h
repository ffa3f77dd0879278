#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/framework/locators/HangingPlace.h"

// A mark of the interface for something in the town: it hangs over it, or points from the screen's edge to where it is.
class Locator : public WidgetBase {
 public:
  engine::Ref<engine::SceneObject> attachTo;

  // For a round mark: where it stays wholly on the screen and beside the fixed buttons and the signs, and how far it is
  // turned, so that what points down points to there.
  struct Edge {
    engine::Vector2 place;
    float angle = 0;
  };
  // One that may hang over the thing itself goes as far as that; others keep out of its way, at the edge.
  enum class Hangs { AtEdge, OverThing };
  static Edge FindEdge(HangingPlace& room, engine::Vector2 point, float radius, Hangs hangs = Hangs::AtEdge);
  // Of the circle on that object, with a little room around it.
  static float RadiusOf(const engine::SceneObject* object);

  void OnDisable() override { room_.Leave(); }

 protected:
  // The part that grows and shrinks; hidden at first.
  void SetView(engine::SceneObject* view);
  // Grows, or shrinks and is gone. Returns whether it is to be seen from now on.
  bool UpdateVisibility(bool visible);
  bool IsVisible() const { return isVisible; }
  void MoveTo(engine::Vector2 point) const;
  // Shows the player what it stands for.
  void LookThere() const;

  HangingPlace room_{HangingPlace::Rank::Mark};

 private:
  engine::Ref<engine::SceneObject> view_;
  int tweenID = 0;
  bool isVisible = false;
};
