#pragma once

#include "engine/widgets/scroll/ScrollView.h"

// A row of products that begins on the left even when there are few: its content is at least as wide as the view.
class TFactoryScrollView final : public engine::ScrollView {
 public:
  engine::Bounds ContentBounds() override;

 private:
  engine::Bounds measured, widened;
};
