#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/widgets/Pivot.h"

#include <cstdint>

namespace engine {

class Panel;
class ProgressBar;

// Lets the player scroll the content of the panel on the same object. Drags reach it through colliders that have a
// DragScrollView. Scrolling moves the panel's object, and the panel's clip offset the opposite way.
class ScrollView : public Component {
 public:
  enum class Movement { Horizontal, Vertical, Unrestricted, Custom };
  enum class DragEffect { None, Momentum, MomentumAndSpring };
  enum class ShowCondition { Always, OnlyIfNeeded, WhenDragging };

  Movement movement = Movement::Horizontal;
  Vector2 customMovement{1, 0};  // for Custom: how far the content follows the finger in x and y
  DragEffect dragEffect = DragEffect::MomentumAndSpring;
  // Whether the content returns when it has been moved beyond its ends.
  bool restrictWithinPanel = true;
  bool disableDragIfFits = false;
  // If false, the content first jumps by the distance that the finger moved before the drag began.
  bool smoothDragStart = true;
  // Whether the content follows the finger only half as far beyond its ends.
  bool iOSDragEmulation = true;
  float scrollWheelFactor = 0.25f, momentumAmount = 35, dampenStrength = 9;
  Ref<ProgressBar> horizontalScrollBar, verticalScrollBar;
  ShowCondition showScrollBars = ShowCondition::OnlyIfNeeded;
  // The part of the content that ResetPosition() shows.
  Pivot contentPivot = Pivot::TopLeft;

  // Each event is raised with the view as argument.
  Event onDragStarted, onDragFinished;
  Event onMomentumMove;   // raised in each frame in which the content glides on without a finger
  Event onStoppedMoving;  // raised when the content has come to rest after a drag or a glide

  // The speed at which the content glides on without a finger, in points per second.
  Vector2 currentMomentum;

  // Returns the panel on the same object.
  virtual Panel* GetPanel() const;
  // Returns the bounds of the content in the object's space. The content is all widgets below the object, unless a
  // derived class overrides this.
  virtual Bounds ContentBounds();
  // Call this when the content has changed. Changes of widgets in the panel itself are noticed without it.
  void InvalidateBounds() { isMeasured_ = false; }
  bool CanMoveHorizontally() const;
  bool CanMoveVertically() const;
  bool IsDragging() const { return isPressed_ && isDragging_; }
  // Whether the content is too long for the view, in a direction in which it can move.
  bool IsContentLonger();

  // Scrolls to the part of the content that contentPivot names.
  void ResetPosition();
  // Moves the content back within its ends at once, and updates the scroll bars.
  void UpdatePosition();
  // Scrolls to a part of the way from the start (0) to the end (1): x counts from the left, y from the top.
  void SetDragAmount(float x, float y, bool updateScrollBars = false);
  void MoveRelative(Vector2 points);
  // Moves the content back within its ends: with a spring if dragEffect has one and `instant` is false, otherwise at
  // once. Returns true if the content was beyond an end.
  virtual bool RestrictWithinBounds(bool instant, bool horizontal = true, bool vertical = true);
  virtual void DisableSpring();
  void UpdateScrollBars(bool recalculateBounds = false);

  // Called by DragScrollView for the finger or the mouse wheel that moves the content.
  virtual void Press(bool isPressed);
  virtual void Drag();
  virtual void Scroll(float steps);

  // An override has to call the function of this class.
  void OnDisable() override;
  void Start() override;
  void LateUpdate() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Whether the content follows the finger and glides on afterwards. Derived classes set this to false to stop the
  // content.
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
