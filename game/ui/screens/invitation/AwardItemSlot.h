#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/shared/RewardItemData.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

struct AwardCellData final : IReuseCellData {
  AwardCellData(RewardCategory type, std::int32_t id, std::int32_t count, bool isSelect = false)
      : Type(type), ID(id), Count(count), IsSelect(isSelect) {}

  const RewardCategory Type;
  const std::int32_t ID, Count;  // the id is 0 for money
  const bool IsSelect;
};

// A reward in a list: its picture and count, and the points that clothes and furniture add.
class AwardItemSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::Label> Count, AddCount;
  engine::Ref<engine::Sprite> Bg;
  engine::Ref<engine::SceneObject> Add, Select;
};
