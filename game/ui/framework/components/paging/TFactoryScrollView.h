#pragma once

#include "engine/widgets/scroll/ScrollView.h"

// A row of products that begins at the left even if there are only a few: the content counts as at least as wide as the
// view.
class TFactoryScrollView final : public engine::ScrollView {
 public:
  engine::Bounds ContentBounds() override;

 private:
  engine::Bounds measured, widened;
};
