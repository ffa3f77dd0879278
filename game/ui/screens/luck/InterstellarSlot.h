#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class SceneObject;
class Sprite;
}  // namespace engine
class UIReuseGrid;
struct VipDataItem;

struct InterstellarSlotData final : IReuseCellData {
  explicit InterstellarSlotData(std::shared_ptr<VipDataItem> item) : VipItem(std::move(item)) {}

  std::shared_ptr<VipDataItem> VipItem;
};

// A row with one benefit of a VIP rank.
class InterstellarSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();

  engine::Ref<engine::Sprite> Icon;
  engine::Ref<engine::Label> Desc, Num, Tip;
  std::shared_ptr<InterstellarSlotData> Data;
};

// Fills `grid` with the benefits of a VIP rank. If the rank has none, `nothing` is shown instead of `list`.
void ShowBenefits(std::int32_t equityID, UIReuseGrid& grid, engine::SceneObject& list, engine::SceneObject& nothing);
