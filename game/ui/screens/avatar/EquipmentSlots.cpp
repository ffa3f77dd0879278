#include "game/ui/screens/avatar/EquipmentSlots.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/looks/EquipmentSocket.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Equipment.h"

#include <fmt/format.h>

static const engine::Declares<EquipmentItemSlot> declaredEquipmentItemSlot("EquipmentItemSlot", [](auto& type) {
  type.Field("Icon", &EquipmentItemSlot::Icon);
  type.Field("Bg", &EquipmentItemSlot::Bg);
  type.Field("Count", &EquipmentItemSlot::Count);
  type.Field("AddCount", &EquipmentItemSlot::AddCount);
  type.Field("ChipTag", &EquipmentItemSlot::ChipTag);
  type.Field("EquipTag", &EquipmentItemSlot::EquipTag);
  type.Operation("OnPressItemSlot", &EquipmentItemSlot::OnPressItemSlot);
});
static const engine::Declares<EquipmentSocketGroup> declaredEquipmentSocketGroup(
    "EquipmentSocketGroup", [](auto& type) { type.Field("dropdown", &EquipmentSocketGroup::dropdown); });

static std::string ChipsOfNeeded(const EquipmentChipData& chips) {
  int held = chips.Data->Count(), needed = chips.EquipmentChipRef->CompNum();
  return held < needed ? fmt::format("[c][FF0000]{}[/c]/{}", held, needed) : fmt::format("{}/{}", held, needed);
}

void EquipmentItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<EquipmentCellData>(cellData);
  if (!data) return;
  const auto& design = data->IsChip ? *data->EquipmentChipData->TargetEquipmentRef : *data->EquipmentData->EquipmentRef;
  Icon->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(design.ID());
  Bg->spriteName = GUIUtil::GetEquipmentQualitySpriteName(static_cast<int>(design.Rarity()));
  Count->text = data->IsChip ? ChipsOfNeeded(*data->EquipmentChipData) : "";
  AddCount->text = std::to_string(design.Prosperity());
  AddCount->object->Parent()->SetActive(!data->IsChip);
  ChipTag->SetActive(data->IsChip);
  EquipTag->SetActive(!data->IsChip && data->EquipmentData->Data->Owner() != Kivra::EquipOwner::None);
}

void EquipmentItemSlot::OnPressItemSlot() { engine::Pending("EquipmentChipInfoWidget"); }

void EquipmentSocketGroup::InitDropdown() {
  using enum EquipmentSocket;
  static constexpr EquipmentSocket kListed[] = {All,       Face,      Foot,   Hair,    HeadAcc,
                                                UpperBody, LowerBody, Weapon, BodyAcc, Body};
  std::vector<MDropDown::Option> options;
  for (EquipmentSocket socket : kListed) {
    options.push_back(socket == All
                          ? MDropDown::Option{"BtBgH60Green_2", StringUtil::GetUIString("Master_Filter_All"), ""}
                          : MDropDown::Option{"BtBgH69Cyan", GUIUtil::GetEquipmentSocketName(socket),
                                              GUIUtil::GetEquipmentSocketSpriteName(socket)});
  }
  dropdown->onValueChanged.Clear();
  dropdown->SetOptions(std::move(options));
  dropdown->onValueChanged.Add([this] { Set(kListed[dropdown->value]); });
}

void EquipmentSocketGroup::Set(EquipmentSocket socket) {
  cur = socket;
  if (onClick) onClick(socket);
}
