/*
 * Draws equipment in lists and on body part slots, and passes the player's taps on to whoever
 * handles them. List cells get their data through UpdateData and keep it, so that a later press
 * opens the tooltip for it or reports the choice to the selection screen. A body part slot shows
 * one piece or an empty box and tells its listener when tapped. The socket group fills a dropdown
 * with body parts and reports the chosen one as a filter.
 */
#include "game/ui/screens/avatar/EquipmentSlots.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/EquipmentSocket.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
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
static const engine::Declares<EquipmentSelectItemSlot, EquipmentItemSlot> declaredEquipmentSelectItemSlot(
    "EquipmentSelectItemSlot", [](auto& type) {
      type.Field("Selected", &EquipmentSelectItemSlot::Selected);
      type.Operation("OnClickSelected", &EquipmentSelectItemSlot::OnClickSelected);
    });
static const engine::Declares<EquipmentSlot> declaredEquipmentSlot("EquipmentSlot", [](auto& type) {
  type.Field("SlotSocket", &EquipmentSlot::SlotSocket);
  type.Field("Icon", &EquipmentSlot::Icon);
  type.Field("Bg", &EquipmentSlot::Bg);
  type.Field("AddCount", &EquipmentSlot::AddCount);
  type.Operation("OnClickChangeEquipment", &EquipmentSlot::OnClickChangeEquipment);
});
static const engine::Declares<EquipmentSocketGroup> declaredEquipmentSocketGroup(
    "EquipmentSocketGroup", [](auto& type) { type.Field("dropdown", &EquipmentSocketGroup::dropdown); });

// With 3 chips of 10 the 3 is red and "/10" keeps the normal colour; with 10 of 10 the whole text
// is plain.
static std::string ChipsOfNeeded(const EquipmentChipData& chips) {
  int held = chips.Data->Count(), needed = chips.EquipmentChipRef->CompNum();
  return held < needed ? fmt::format("[c][FF0000]{}[/c]/{}", held, needed) : fmt::format("{}/{}", held, needed);
}

// Data of another kind leaves data null and the widgets as they were. Since a cell can be filled
// again with different data, each widget is set for both pieces and chips.
void EquipmentItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<EquipmentCellData>(cellData);
  if (!data) return;
  const auto& design = data->IsChip ? *data->EquipmentChipData->TargetEquipmentRef : *data->EquipmentData->EquipmentRef;
  Icon->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(design.ID());
  Bg->spriteName = GUIUtil::GetEquipmentQualitySpriteName(static_cast<int>(design.Rarity()));
  Count->text = data->IsChip ? ChipsOfNeeded(*data->EquipmentChipData) : "";
  AddCount->text = std::to_string(design.Prosperity());
  // Hides the label's parent, so that whatever else sits under it disappears for chips too.
  AddCount->object->Parent()->SetActive(!data->IsChip);
  ChipTag->SetActive(data->IsChip);
  // IsChip is tested first because EquipmentData is read only for whole pieces.
  EquipTag->SetActive(!data->IsChip && data->EquipmentData->Data->Owner() != Kivra::EquipOwner::None);
}

// Hides a tooltip that is already open, then shows it for this slot. The tooltip needs both values
// set here: it closes at once if either the target or the data is missing.
void EquipmentItemSlot::OnPressItemSlot() {
  WidgetManager& widgets = WidgetManager::Instance();
  if (widgets.IsActive(kInfoID)) widgets.Hide(kInfoID);
  widgets.Show<EquipmentChipInfoWidget>(kInfoID, [this](EquipmentChipInfoWidget* info) {
    info->target = object;
    info->data = data;
  });
}

// The base method runs first because it sets data, which is then examined here. A cell that is not
// from the selection screen is shown as not selected.
void EquipmentSelectItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  EquipmentItemSlot::UpdateData(cellData);
  auto cell = std::dynamic_pointer_cast<EquipmentSelectCellData>(data);
  Selected->SetActive(cell && cell->Selected);
}

void EquipmentSelectItemSlot::OnClickSelected() {
  auto cell = std::dynamic_pointer_cast<EquipmentSelectCellData>(data);
  if (cell && cell->widget) cell->widget->OnClickSelected(cell);
}

// Accepts nullptr for an empty slot: the icon and number are hidden and the background becomes the
// plain box. They are switched on again when a piece is set later.
void EquipmentSlot::SetData(std::shared_ptr<EquipmentData> piece) {
  equipmentData = std::move(piece);
  auto design = equipmentData ? equipmentData->EquipmentRef : nullptr;
  Icon->object->SetActive(design != nullptr);
  AddCount->object->SetActive(design != nullptr);
  Bg->spriteName =
      design ? GUIUtil::GetEquipmentQualitySpriteName(static_cast<int>(design->Rarity())) : "StitchBoxBrown";
  if (!design) return;
  Icon->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(design->ID());
  AddCount->text = std::to_string(design->Prosperity());
}

// Reports the tap to the listener and ignores further taps for 0.8 seconds by disabling the
// collider. A slot without a collider still reports, but has no such pause.
void EquipmentSlot::OnClickChangeEquipment() {
  constexpr float kRestSeconds = 0.8f;
  if (engine::Ref<engine::Collider2D> collider = GetComponent<engine::Collider2D>()) {
    collider->SetEnabled(false);
    // A tween instead of a routine: a routine would end if the screen is hidden meanwhile, and the slot would stay
    // disabled.
    engine::Tweens::Value(object, 0, 1, kRestSeconds, [](float) {}).OnComplete([collider] {
      // The collider may have been destroyed before the tween ends.
      if (collider) collider->SetEnabled(true);
    });
  }
  // Calls a copy, so the listener may replace or clear onClickSlot while it is running.
  if (auto listener = onClickSlot) listener(this);
}

void EquipmentSocketGroup::InitDropdown() {
  using enum EquipmentSocket;
  // The order matters: the dropdown's value is used as an index into this list, so value 0 is All
  // and value 2 is Foot. It is static, so the listener can use it after this method has returned.
  static constexpr EquipmentSocket kListed[] = {All,       Face,      Foot,   Hair,    HeadAcc,
                                                UpperBody, LowerBody, Weapon, BodyAcc, Body};
  std::vector<MDropDown::Option> options;
  for (EquipmentSocket socket : kListed) {
    options.push_back(socket == All
                          ? MDropDown::Option{"BtBgH60Green_2", StringUtil::GetUIString("Master_Filter_All"), ""}
                          : MDropDown::Option{"BtBgH69Cyan", GUIUtil::GetEquipmentSocketName(socket),
                                              GUIUtil::GetEquipmentSocketSpriteName(socket)});
  }
  // The listener is removed before the options are set and added afterwards. Thus filling the
  // dropdown does not trigger Set, and calling this method again does not leave two listeners.
  dropdown->onValueChanged.Clear();
  dropdown->SetOptions(std::move(options));
  dropdown->onValueChanged.Add([this] { Set(kListed[dropdown->value]); });
}

// Remembers the body part and tells the listener, if there is one. It does not change what the
// dropdown displays, so a call from elsewhere leaves the dropdown at its old option.
void EquipmentSocketGroup::Set(EquipmentSocket socket) {
  cur = socket;
  if (onClick) onClick(socket);
}
