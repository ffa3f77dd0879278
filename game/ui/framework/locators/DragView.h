#pragma once

// Interface for buttons that the player can drag.
class DragView {
 public:
  virtual ~DragView() = default;
  // Hides everything that is not shown under the finger during a drag.
  virtual void SwitchToDragView() = 0;
};
