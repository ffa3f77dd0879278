#pragma once

#include "engine/widgets/controls/Slider.h"

namespace engine {

// Shows which part of a long content is seen, and moves it.
class ScrollBar final : public Slider {
 public:
  // How much of the content is seen, from 0 to 1.
  float BarSize() const { return barSize_; }
  void SetBarSize(float size);

 protected:
  void ForceUpdate() override;
  float ValueAt(float part) const override;

 private:
  float barSize_ = 1;
};

}  // namespace engine
