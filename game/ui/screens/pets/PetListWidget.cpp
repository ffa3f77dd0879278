/*
 * Shows the player's elves in a grid, filtered by element and sorted by rarity. Opening the list
 * sets the dropdown, whose callback stores the filter and runs UpdateView(). That method filters,
 * sorts and fills the grid in this order, each step working on elfPets as the one before left it.
 * Closing the list also hides the detail and work bag screens.
 */
#include "game/ui/screens/pets/PetListWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/masters/MasterAttrGroup.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/pets/PetSlotBase.h"
#include "game/ui/screens/shared/ShortSlide.h"
#include "schema/wire/Master.h"

#include <algorithm>

static const engine::Declares<PetListWidget, PopupBaseSlideV> declaredPetListWidget("PetListWidget", [](auto& type) {
  type.Field("petGrid", &PetListWidget::petGrid);
  type.Field("attrGroup", &PetListWidget::attrGroup);
  type.Field("NoneTips", &PetListWidget::NoneTips);
  type.Operation("OnClickSelectedAttr", &PetListWidget::OnClickSelectedAttr);
  type.Operation("OnClickCollect", &PetListWidget::OnClickCollect);
  type.Operation("OnClickClose", &PetListWidget::OnClickClose);
});

void PetListWidget::Start() { SetupViewTransform(object->At("Child")); }
void PetListWidget::OnSetupViewTransform() { UseShortSlide(*this); }

void PetListWidget::OnUpdateView() {
  attrGroup->dropdown->SetValue(static_cast<int>(curAttrFilter));  // calls OnClickSelectedAttr()
}

void PetListWidget::OnClickSelectedAttr(Kivra::MasterElementType attr) {
  curAttrFilter = attr;
  UpdateView();
}

void PetListWidget::UpdateView() {
  UpdateFilter();
  UpdateSort();
  UpdateList();
}

PetListWidget::Elves PetListWidget::GetElfPets() {
  Elves elves;
  for (const auto& [id, elf] : Me().ElfPetDic) elves.push_back(elf);
  return elves;
}

void PetListWidget::UpdateFilter() {
  // Starts from all elves each time, because the last filter has removed some from elfPets for
  // good.
  elfPets = GetElfPets();
  // None stands for no filter, so the whole list stays.
  if (curAttrFilter == Kivra::MasterElementType::None) return;
  std::erase_if(elfPets, [this](auto& elf) { return elf->Element() != curAttrFilter; });
}

// Stable, so elves of equal rarity keep the order they have in ElfPetDic: rarities 2, 4, 2 become
// 4, 2, 2 with the first 2 still ahead.
void PetListWidget::UpdateSort() { std::ranges::stable_sort(elfPets, std::greater(), &ElfPetData::Rarity); }

std::shared_ptr<PetCellDataBase> PetListWidget::NewCell() { return std::make_shared<PetCellDataBase>(); }

void PetListWidget::UpdateList() {
  if (NoneTips) {
    NoneTips->SetActive(elfPets.empty());
    auto* text = NoneTips->GetComponent<TLocalizedString>();
    // Tells a player without elves from one whose filter matches none. elfPets is already filtered
    // and cannot answer this, so the full list is fetched again.
    text->stringID = GetElfPets().empty() ? "ElfPet_NoneTips" : "ElfPet_NoneOfElement";
    text->UpdateString();
  }
  std::vector<std::shared_ptr<PetCellDataBase>> cells;
  // Cells come from the virtual NewCell(), so a derived list can use its own cell type while the
  // elf is still set here.
  for (const auto& elf : elfPets) cells.emplace_back(NewCell())->ElfPet = elf;
  petGrid->Fill(cells);
}

void PetListWidget::OnBeginShrink() {
  MainHUDWidget::SetDirtyNewIcon();
  WidgetManager::Instance().Hide(PetDetailWidget::kID);
  WidgetManager::Instance().Hide(MasterWorkBagWidget::kID);
}

void PetListWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void PetListWidget::OnClickCollect() { WidgetManager::Instance().Show(MasterWorkBagWidget::kID); }
