#pragma once

// A button that can be dragged off its screen into the town: an action, a recipe, something from the storage.
class DragView {
 public:
  virtual ~DragView() = default;
  // Leaves only what is to be seen under the finger.
  virtual void SwitchToDragView() = 0;
};
