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

// A speech bubble over a character's head. When the speaker leaves the screen, the bubble stays at the edge, clear of
// the HUD and of signs and marks, and its tail points to the speaker. WidgetManager::SayBubble creates bubbles.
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
  engine::Pivot pivot = engine::Pivot::BottomLeft;  // the side of the bubble with the tail
  engine::Ref<engine::SceneObject> attachTo;        // the speaker
  engine::Vector3 offset;                           // relative to the speaker
  float timeOut = 0;                                // seconds until the bubble hides; 0 for never
  engine::Color tintColor;
  bool updateView = false;  // the layout has to be updated

  engine::Vector2 minPadding{14, 12};  // around the text
  engine::Vector2 minScale;            // the smallest size; 0 for any
  bool hideTail = false;
  engine::Vector2 labelOffset;
  // Which borders of the sprite the text keeps clear of.
  bool usesLeftBorder = false, usesRightBorder = false, usesBottomBorder = false, usesTopBorder = false;
  bool enableHideFX = false;  // the bubble shrinks when it hides, and does not send NPC_SPEAK_CLOSE

 private:
  void PlaceTail(engine::Vector2 size);
  void AlignLabel();
  // Returns a position near `point` at which the bubble is on the screen, and chooses the pivot.
  engine::Vector2 KeepOnScreen(engine::Vector2 point);
  engine::Vector2 KeepClear(engine::Vector2 point);

  engine::Pivot initialPivot = engine::Pivot::BottomLeft;
  HangingPlace room_{HangingPlace::Rank::Speech};
  double startTime = 0;
  engine::Ref<engine::Sprite> headSprite, tailSprite;
  engine::Ref<engine::Label> label;
};
