#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/widgets/Pivot.h"

#include <cstdint>

namespace engine {

class Panel;
class ProgressBar;

// Lets the player move what its panel shows, on the same object. A finger has to meet a collider with a DragScrollView.
// It moves the panel's object, and the panel's clip offset the other way.
class ScrollView : public Component {
 public:
  enum class Movement { Horizontal, Vertical, Unrestricted, Custom };
  enum class DragEffect { None, Momentum, MomentumAndSpring };
  enum class ShowCondition { Always, OnlyIfNeeded, WhenDragging };

  Movement movement = Movement::Horizontal;
  Vector2 customMovement{1, 0};  // how far it follows in each direction, for Custom
  DragEffect dragEffect = DragEffect::MomentumAndSpring;
  // Does not leave the content's end.
  bool restrictWithinPanel = true;
  bool disableDragIfFits = false;
  // Starts to move where the finger is, not with a jump.
  bool smoothDragStart = true;
  // Follows more and more slowly beyond the end.
  bool iOSDragEmulation = true;
  float scrollWheelFactor = 0.25f, momentumAmount = 35, dampenStrength = 9;
  Ref<ProgressBar> horizontalScrollBar, verticalScrollBar;
  ShowCondition showScrollBars = ShowCondition::OnlyIfNeeded;
  // The part of the content that is seen first.
  Pivot contentPivot = Pivot::TopLeft;

  // Each is raised with the view.
  Event onDragStarted, onDragFinished;
  Event onMomentumMove;   // in each frame in which it goes on by itself
  Event onStoppedMoving;  // after the last of them, or after a drag without any

  // How fast it goes on by itself, in points a second.
  Vector2 currentMomentum;

  // The panel on its object.
  virtual Panel* GetPanel() const;
  // Around the content, in its object's space: all widgets below, unless a derived type knows better.
  virtual Bounds ContentBounds();
  // To be called when the content has changed. Changes of widgets in the panel itself are noticed.
  void InvalidateBounds() { isMeasured_ = false; }
  bool CanMoveHorizontally() const;
  bool CanMoveVertically() const;
  bool IsDragging() const { return isPressed_ && isDragging_; }
  // Whether the content is too long for the view, in a direction in which it can move.
  bool IsContentLonger();

  // To the start that the content's pivot gives.
  void ResetPosition();
  // Back to where the content may be, at once, and the scroll bars with it.
  void UpdatePosition();
  // To a part of the way from the start (0) to the end (1): from the left, and from the top.
  void SetDragAmount(float x, float y, bool updateScrollBars = false);
  void MoveRelative(Vector2 points);
  // Back between the content's ends, by a spring unless it is to be at once. True when it had left them.
  virtual bool RestrictWithinBounds(bool instant, bool horizontal = true, bool vertical = true);
  virtual void DisableSpring();
  void UpdateScrollBars(bool recalculateBounds = false);

  // For the finger that moves it.
  virtual void Press(bool isPressed);
  virtual void Drag();
  virtual void Scroll(float steps);

  // Those who override these call them, too.
  void OnDisable() override;
  void Start() override;
  void LateUpdate() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // It follows the finger, and goes on by itself afterwards; whoever puts it somewhere else clears this.
  bool shouldMove_ = false;

 private:
  bool RestrictsNow() const;
  void Glide();
  void Rest();
  void FollowContent();
  void UpdateScrollBar(ProgressBar& bar, bool isHorizontal);
  void OnScrollBar();

  mutable Ref<Panel> panel_;
  Bounds bounds_;
  bool isMeasured_ = false;
  std::uint32_t measuredContent_ = 0;
  bool isPressed_ = false, isDragging_ = false, isGliding_ = false;
  bool isSettingScrollBars_ = false;
};

}  // namespace engine
