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

// A benefit of very important players.
class InterstellarSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();

  engine::Ref<engine::Sprite> Icon;
  engine::Ref<engine::Label> Desc, Num, Tip;
  std::shared_ptr<InterstellarSlotData> Data;
};

// Lists what an equity brings, or shows the other object when that is nothing.
void ShowBenefits(std::int32_t equityID, UIReuseGrid& grid, engine::SceneObject& list, engine::SceneObject& nothing);
