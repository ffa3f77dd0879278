#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

struct PropInfoData;
namespace engine {
class Label;
class Texture;
class TextureWidget;
}  // namespace engine

struct PropCellData final : IReuseCellData {
  PropCellData(int index, std::shared_ptr<PropInfoData> data, bool moving) : Data(std::move(data)), MovingData(moving) {
    Index = index;
  }

  std::shared_ptr<PropInfoData> Data;
  bool MovingData;  // whether the thing stands in the town already, and is marked for moving
};

// One card of the catalogue. It shows what the thing costs, or why the player cannot have it. Holding the card shows a
// description; dragging it upwards begins to place the thing.
class PropSelectSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  // Returns -1 if the card is empty.
  std::int32_t GetRefId() const;
  // Whether the player may drag the thing into the town. Does not check whether they can pay for it.
  bool IsOffered() const { return possiblePlace; }

  void OnPress(bool pressed);
  void OnPressSlot();
  void OnReleaseSlot();
  void OnClickSlot();
  void OnDragOutSlot();
  void Update() override;

  engine::Ref<engine::TextureWidget> propTexture;
  engine::Ref<engine::Label> propName, propCount;
  engine::Ref<engine::SceneObject> levelLockView, fieldPointView, collectedView, priceView, newView;
  engine::Color disabledIconColor{189 / 255.f, 217 / 255.f, 240 / 255.f, 1};
  engine::Color disableFontColor{1, 0, 0, 1}, disableOutColor{0, 0, 0, 1};
  engine::Color enableFontColor{0, 0, 0, 1}, enableOutColor{0, 0, 0, 1};

 private:
  void UpdateView();
  // SetKindSlot() calls the function for the card's kind of thing. The results tell whether the card is marked as new.
  bool SetKindSlot();
  bool SetTreeSlot();
  bool SetFarmSlot();
  bool SetRanchSlot();
  bool SetLiveStockSlot();
  bool SetFactorySlot();
  bool SetAquariumSlot();
  void SetHouseSlot();
  void SetWareHouseSlot();
  void SetFieldDecoSlot();
  void SetSpecialtyMakerSlot();
  void SetFacilitySlot();
  void SetPetSlot();
  void SetWorShipStatueSlot();

  template <class Design>
  void SetOrnament(const std::shared_ptr<Design>& design, std::int32_t stored);
  void SetPropTexture(std::shared_ptr<engine::Texture> icon);
  void SetStored(std::int32_t count);
  void SetLevelPrice(int levelLimit, std::int32_t coin, std::int32_t crystal, std::int32_t heart);
  void SetLevelPriceOPenType(const std::vector<BlueprintStorage::OpenLevelLimit>& openLevList);
  void SetFPLimit(std::int32_t limit);
  void SetCount();
  bool HasRoomForMore() const;

  std::optional<engine::Vector2> FingerPosition() const;
  bool IsPulledOut(engine::Vector2 way) const;
  void BeginPlacing();
  void ShowDescToolTip();
  void HideDescToolTip();

  std::shared_ptr<PropCellData> propCell;
  std::int32_t priceCoin = 0, priceCrystal = 0, priceHeart = 0, fieldPointLimit = 0;
  bool isLevelLock = false, isFPLimit = false, isCountLimit = false, townRefLock = false;
  bool possiblePlace = false;

  bool isPressed = false, isShowTooltip = false;
  engine::Vector2 screenPos;  // where the finger touched the card
  float timeDelta = 0;        // seconds since that touch
};
