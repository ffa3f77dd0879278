#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/widgets/Pivot.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/framework/locators/HangingPlace.h"

#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// What a character says, in a bubble over its head. When the speaker leaves the screen, the bubble stays at the edge,
// clear of the HUD and of signs and marks, and its tail shows the way. WidgetManager::SayBubble makes them.
class BubbleWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Bubble Widget";

  void Show() override;
  void LateUpdate() override;
  bool OnHide() override;
  void OnDisable() override { room_.Leave(); }

  void UpdateLayout();
  void Reposition();
  void Deactive() { ForceHide(); }

  std::string text;
  engine::Pivot pivot = engine::Pivot::BottomLeft;  // where the tail is
  engine::Ref<engine::SceneObject> attachTo;        // the speaker
  engine::Vector3 offset;                           // from there; without a speaker, its place on the screen
  float timeOut = 0;                                // seconds; 0 for none
  engine::Color tintColor;
  bool updateView = false;  // it has to be laid out anew

  engine::Vector2 minPadding{14, 12};  // around the text
  engine::Vector2 minScale;            // the least size; 0 for any
  bool hideTail = false;
  engine::Vector2 labelOffset;
  // The borders of the sprite that the text keeps clear of.
  bool usesLeftBorder = false, usesRightBorder = false, usesBottomBorder = false, usesTopBorder = false;
  bool enableHideFX = false;  // it shrinks away, and tells nobody

 private:
  void PlaceTail(engine::Vector2 size);
  void AlignLabel();
  // Also chooses the pivot.
  engine::Vector2 KeepOnScreen(engine::Vector2 point);
  engine::Vector2 KeepClear(engine::Vector2 point);

  engine::Pivot initialPivot = engine::Pivot::BottomLeft;
  HangingPlace room_{HangingPlace::Rank::Speech};
  double startTime = 0;
  engine::Ref<engine::Sprite> headSprite, tailSprite;
  engine::Ref<engine::Label> label;
};
