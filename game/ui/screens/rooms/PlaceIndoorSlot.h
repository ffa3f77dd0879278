#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>

struct StorageFurnitureItemData;
namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

struct FurnitureCellData : IReuseCellData {
  FurnitureCellData(int index, std::shared_ptr<StorageFurnitureItemData> data) : Data(std::move(data)) {
    Index = index;
  }
  std::shared_ptr<StorageFurnitureItemData> Data;
};

// One kind of furniture in the catalogue. A finger that rests on it is told what it is; one that goes up takes it
// along.
class PlaceIndoorSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  // -1 while it shows nothing.
  std::int32_t GetRefId() const;

  void OnPressSlot();
  void OnReleaseSlot();
  void OnClickSlot();

  void Update() override;
  void OnDisable() override { isPressed = false; }

  engine::Ref<engine::TextureWidget> iconTexture;
  engine::Ref<engine::Label> itemNameLabel, itemCount;

 private:
  bool IsPulledOut(engine::Vector2 way) const;
  void TakeAlong();
  void LetGo();

  std::shared_ptr<StorageFurnitureItemData> itemData;
  bool isPressed = false, isShowTooltip = false;
  engine::Vector2 screenPos;  // where the finger came down
  float timeDelta = 0;        // and how long ago
};
