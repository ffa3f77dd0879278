#pragma once

#include "engine/scene/Component.h"

// A thing that can be drawn over everything else. (The beginning of it.)
class OverlayObject : public engine::Component {
 public:
  // Marks it as selected, if it has something for that.
  virtual void ShowSelectElement() {}
  virtual void HideSelectElement() {}
};
