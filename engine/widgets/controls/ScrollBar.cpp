#include "engine/widgets/controls/ScrollBar.h"

#include "engine/scene/Declare.h"

#include <algorithm>

namespace engine {
namespace {

// The thumb takes at least this part of the bar's length, so that a finger can grab it however long the content is.
constexpr float kLeastSize = 0.08f;

}  // namespace

static const Declares<ScrollBar, Slider> declaredScrollBar("ScrollBar");

void ScrollBar::SetBarSize(float size) {
  size = Clamp01(size);
  if (size == barSize_) return;
  barSize_ = size;
  ForceUpdate();
}

void ScrollBar::ForceUpdate() {
  float size = std::max(barSize_, kLeastSize), from = Value() * (1 - size);
  ShowPart(from, from + size, from + size / 2);
}

float ScrollBar::ValueAt(float part) const {
  float size = std::max(barSize_, kLeastSize);
  return size < 1 ? (part - size / 2) / (1 - size) : 0;
}

}  // namespace engine
