/*
 * Draws an elf's card and keeps it up to date while the card is enabled. UpdateData() and
 * OnEnable() lead to Watch(), whose subscription calls OnUpdateData(); Release() ends the
 * subscription and the icon's view when the card is disabled or gets other data.
 */
#include "game/ui/screens/pets/PetSlotBase.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/pets/ElfPetData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "schema/design/Elf.h"

static const engine::Declares<PetListSlotControls> declaredPetListSlotControls("PetListSlotControls", [](auto& type) {
  type.Field("icon", &PetListSlotControls::icon);
  type.Field("quality", &PetListSlotControls::quality);
  type.Field("level", &PetListSlotControls::level);
  type.Field("attr", &PetListSlotControls::attr);
  type.Field("playerTag", &PetListSlotControls::playerTag);
  type.Field("masterTag", &PetListSlotControls::masterTag);
});

static const engine::Declares<PetSlotBase, UIReuseScrollViewCell> declaredPetSlotBase("PetSlotBase", [](auto& type) {
  type.Field("controls", &PetSlotBase::controls);
  type.Operation("OnClickSelected", &PetSlotBase::OnClickSelected);
});

void PetSlotBase::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Must come before the new data is stored: Release() stops the icon's view only if data is set,
  // so a null new cell would leave the old view running.
  Release();
  data = std::dynamic_pointer_cast<PetCellDataBase>(cellData);
  // An inactive card only keeps its data; OnEnable() starts watching later.
  if (object->IsActive()) Watch();
}

void PetSlotBase::Watch() {
  if (data && data->ElfPet) data->ElfPet->ChangedAt.Subscribe([this](auto) { OnUpdateData(); }).EndWith(subscribe);
}

void PetSlotBase::Release() {
  subscribe.Clear();
  if (data && controls) UIManager::Instance().StopElfPetLookView(controls->icon.Get());
}

void PetSlotBase::OnUpdateData() {
  // Needs no null check, because Watch() subscribes only if there is an elf, and UpdateData()
  // clears the subscription before it replaces the data.
  const ElfPetData& elf = *data->ElfPet;
  if (controls->quality) controls->quality->spriteName = GUIUtil::GetMasterQualitySpriteName(elf.Rarity());
  controls->level->text = std::to_string(elf.Level());
  controls->attr->spriteName = GUIUtil::GetElementSpriteName(static_cast<int>(elf.Element()));
  controls->playerTag->SetActive(elf.followTarget() == ElfPetFollowTarget::Player);
  controls->masterTag->SetActive(elf.followTarget() == ElfPetFollowTarget::Master);
  SetIcon();
}

void PetSlotBase::SetIcon() {
  // An elf without a row in the size table is shown at size 1.
  auto size = Designs().ElfSize->Item(data->ElfPet->ResourceName());
  UIManager::Instance().StartElfPetLookView(controls->icon.Get(), *data->ElfPet, size ? size->ListSize() : 1);
}

void PetSlotBase::OnClickSelected() {
  if (data && data->ElfPet) PetDetailWidget::Open(data->ElfPet);
}
