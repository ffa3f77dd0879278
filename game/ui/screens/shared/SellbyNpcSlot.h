#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Label;
class SceneObject;
class TextureWidget;
}  // namespace engine
class StorageStuffItemData;

// One kind of goods in a list from which the player chooses, for example what to sell. OnClick and OnPress are called
// with the row that is touched. Any of the handlers may be empty.
struct RoadShopSellCellData final : IReuseCellData {
  using Handler = Core::Action<engine::SceneObject*>;

  RoadShopSellCellData(int index, std::shared_ptr<StorageStuffItemData> data, Handler onClick, Handler onPress,
                       Core::Action<> onRelease);

  std::shared_ptr<StorageStuffItemData> Data;
  Handler OnClick, OnPress;
  Core::Action<> OnRelease;
};

// The row of such goods. Its template is UI/Slots/SellbyNpcSlot, 150 by 140.
class SellbyNpcSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void OnClickSlot();
  void OnPressSlot();
  void OnReleaseSlot();

  std::int32_t seletedRefId = 0;
  std::string itemName;  // in the player's language
  engine::Ref<engine::TextureWidget> itemTexture;
  engine::Ref<engine::Label> itemCount;
  std::shared_ptr<RoadShopSellCellData> roadShopCellData;

 private:
  void UpdateView();
};
