#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine
class EquipmentChipData;
class EquipmentData;
class EquipmentSelectWidget;
class MDropDown;
enum class EquipmentSocket : std::int32_t;

// Cells and slots for lists of equipment.

// A piece of equipment, or the chips from which one is made.
struct EquipmentCellData : IReuseCellData {
  explicit EquipmentCellData(std::shared_ptr<::EquipmentData> piece) : EquipmentData(std::move(piece)) {}
  explicit EquipmentCellData(std::shared_ptr<::EquipmentChipData> chips)
      : IsChip(true), EquipmentChipData(std::move(chips)) {}

  bool IsChip = false;
  std::shared_ptr<::EquipmentData> EquipmentData;
  std::shared_ptr<::EquipmentChipData> EquipmentChipData;
};

class EquipmentItemSlot : public UIReuseScrollViewCell {
 public:
  static constexpr std::string_view kInfoID = "Equipment/EquipmentChipInfoWidget";

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnPressItemSlot();

  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::Sprite> Bg;
  engine::Ref<engine::Label> Count, AddCount;  // number of chips; points that the piece adds to the town's prosperity
  engine::Ref<engine::SceneObject> ChipTag, EquipTag;

 protected:
  std::shared_ptr<EquipmentCellData> data;
};

// A piece in the list from which the player chooses what to wear.
struct EquipmentSelectCellData final : EquipmentCellData {
  using EquipmentCellData::EquipmentCellData;

  bool Selected = false;
  engine::Ref<EquipmentSelectWidget> widget;
};

class EquipmentSelectItemSlot final : public EquipmentItemSlot {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSelected();

  engine::Ref<engine::SceneObject> Selected;
};

// Shows what the player or a worker wears on one part of the body.
class EquipmentSlot final : public engine::Component {
 public:
  // nullptr shows an empty slot.
  void SetData(std::shared_ptr<EquipmentData> piece);
  void OnClickChangeEquipment();

  EquipmentSocket SlotSocket{};
  Core::Action<EquipmentSlot*> onClickSlot;
  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::Sprite> Bg;
  engine::Ref<engine::Label> AddCount;
  std::shared_ptr<EquipmentData> equipmentData;
};

// A drop-down with the parts of the body, which filters a list of equipment.
class EquipmentSocketGroup final : public engine::Component {
 public:
  void Set(EquipmentSocket socket);
  void InitDropdown();

  void Awake() override { InitDropdown(); }

  engine::Ref<MDropDown> dropdown;
  Core::Action<EquipmentSocket> onClick;
  EquipmentSocket cur{};
};
