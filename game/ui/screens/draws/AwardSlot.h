#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
}
class AwardSlot;

// Whoever lists the prizes of a card bag with their odds.
class IAwardPreviewer {
 public:
  // A prize's weight, divided by this, is its chance in percent.
  virtual float GetDivisionPercent() const = 0;
  virtual void UpdateSelect(AwardSlot& slot) = 0;

 protected:
  ~IAwardPreviewer() = default;
};

struct AwardSlotData final : IReuseCellData {
  // The screen, if there is one, is an IAwardPreviewer.
  AwardSlotData(std::int32_t contentID, bool isSelect, engine::Component* screen = nullptr);

  // All that is in a card bag, the first one chosen; and the divisor that turns their weights into percents.
  using List = std::vector<std::shared_ptr<AwardSlotData>>;
  static List ListOf(std::int32_t cardID, engine::Component* screen);
  static float DivisionPercentOf(const List& awards);

  IAwardPreviewer* AwardPreviewer() const;
  // "25.000%"; empty without a screen.
  std::string ChanceText() const;
  // Also in the list, if it is in view there.
  void Select(bool isSelected);

  bool isSelect;
  std::shared_ptr<Kivra::Blueprint::CardBagContent> cardBagContent;
  engine::Ref<AwardSlot> slot;  // that has shown it last

 private:
  engine::Ref<engine::Component> screen_;
};

// A prize in such a list. Its template is UI/Slots/AwardSlot.
class AwardSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateContent();
  void SetSelected(bool isSelected);
  void OnClickItem();

  engine::Ref<engine::SceneObject> selected;
  engine::Ref<engine::Label> proportion;
  std::shared_ptr<AwardSlotData> data;
};
