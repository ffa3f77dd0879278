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

// Interface of a screen that lists the prizes of a card bag with their chances.
class IAwardPreviewer {
 public:
  // Returns the divisor that turns a prize's weight into its chance in percent.
  virtual float GetDivisionPercent() const = 0;
  virtual void UpdateSelect(AwardSlot& slot) = 0;

 protected:
  ~IAwardPreviewer() = default;
};

struct AwardSlotData final : IReuseCellData {
  // `screen` is an IAwardPreviewer or nullptr.
  AwardSlotData(std::int32_t contentID, bool isSelect, engine::Component* screen = nullptr);

  // Return all prizes of a card bag, with the first one selected, and the divisor that turns their weights into
  // percents.
  using List = std::vector<std::shared_ptr<AwardSlotData>>;
  static List ListOf(std::int32_t cardID, engine::Component* screen);
  static float DivisionPercentOf(const List& awards);

  IAwardPreviewer* AwardPreviewer() const;
  // Returns the chance as "25.000%", or an empty string if no screen was given.
  std::string ChanceText() const;
  // Selects or deselects the prize, also in its slot if that is in view.
  void Select(bool isSelected);

  bool isSelect;
  std::shared_ptr<Kivra::Blueprint::CardBagContent> cardBagContent;
  engine::Ref<AwardSlot> slot;  // the slot that has shown this prize last

 private:
  engine::Ref<engine::Component> screen_;
};

// A prize in the list. Its template is UI/Slots/AwardSlot.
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
