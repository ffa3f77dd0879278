#pragma once

#include "engine/widgets/controls/Slider.h"

namespace engine {

// Shows which part of a long content is visible. Dragging the bar scrolls the content.
class ScrollBar final : public Slider {
 public:
  // The part of the content that is visible, from 0 to 1.
  float BarSize() const { return barSize_; }
  void SetBarSize(float size);

 protected:
  void ForceUpdate() override;
  float ValueAt(float part) const override;

 private:
  float barSize_ = 1;
};

}  // namespace engine
