/*
 * Pairs the record of a gesture with the list cell that shows it and keeps it for a later tap.
 */
#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <utility>

struct EmotionCellData final : IReuseCellData {
  explicit EmotionCellData(std::shared_ptr<Kivra::Blueprint::Emotion> emotion) : Emotion(std::move(emotion)) {}

  const std::shared_ptr<Kivra::Blueprint::Emotion> Emotion;
};

// A gesture that the player can choose.
class EmotionSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClick();

  // Replaced by each UpdateData. Null before the first one and after cell data of another type.
  std::shared_ptr<EmotionCellData> data;
};
