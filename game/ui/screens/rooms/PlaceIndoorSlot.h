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

// One kind of furniture in the catalogue. Holding it shows a tooltip; dragging it upwards takes the piece into the
// room.
class PlaceIndoorSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  // Returns -1 if the slot is empty.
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
  engine::Vector2 screenPos;  // where the finger touched the slot
  float timeDelta = 0;        // seconds since that touch
};
