/*
 * Fills a grid with the player's masters, filtered by element and sorted so that the strongest
 * come first. Setting the drop-down leads to OnClickSelectedAttr() and on to UpdateView(), which
 * filters, sorts and builds the cards in that order. The member masters holds the result between
 * these steps and is later compared with the current data to see if the list is out of date.
 * Derived lists can supply other masters or cards through GetMasters() and MakeCell().
 */
#include "game/ui/screens/masters/MasterListWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "game/data/people/MasterData.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/masters/MasterAttrGroup.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/masters/MasterSlotBase.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/shared/ShortSlide.h"
#include "schema/wire/Master.h"

#include <algorithm>
#include <tuple>
#include <utility>

static const engine::Declares<MasterListWidget, PopupBaseSlideV> declaredMasterListWidget(
    "MasterListWidget", [](auto& type) {
      type.Field("masterGrid", &MasterListWidget::masterGrid);
      type.Field("attrGroup", &MasterListWidget::attrGroup);
      type.Field("noneTips", &MasterListWidget::noneTips);
      type.Operation("OnClickSelectedAttr", &MasterListWidget::OnClickSelectedAttr);
      type.Operation("OnClickCollect", &MasterListWidget::OnClickCollect);
      type.Operation("OnClickClose", &MasterListWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MasterListWidget::OnClickClose);
    });

void MasterListWidget::Start() { SetupViewTransform(object->At("Child")); }
void MasterListWidget::OnSetupViewTransform() { UseShortSlide(*this); }

void MasterListWidget::OnSetupView() {
  // Skip(1) drops the first value, as OnUpdateView() fills the list on opening. The subscription
  // ends when the widget is disabled.
  MasterScreens::Masters().ListChangedAt.Skip(1).Subscribe([this] { OnListChanged(); }).EndWhenDisabled(this);
}

// Setting the drop-down's value calls OnClickSelectedAttr(), which fills the list, even if the value is the same.
void MasterListWidget::OnUpdateView() { attrGroup->dropdown->SetValue(static_cast<int>(curAttrFilter)); }

// The cards show changes of their masters by themselves. So the list is only filled again if a master was replaced or
// removed.
void MasterListWidget::OnListChanged() {
  if (std::ranges::any_of(masters, [](auto& master) { return MasterScreens::Current(master) != master; })) UpdateView();
}

void MasterListWidget::OnClickSelectedAttr(Kivra::MasterElementType attr) {
  curAttrFilter = attr;
  UpdateView();
}

void MasterListWidget::UpdateView() {
  UpdateFilter();
  UpdateSort();
  UpdateList();
}

MasterListWidget::Masters MasterListWidget::GetMasters() const { return MasterScreens::Masters().List; }

void MasterListWidget::UpdateFilter() {
  // Starts from the full list each time. Filtering the previous result would lose the masters that
  // an earlier filter had removed.
  masters = GetMasters();
  if (curAttrFilter == Kivra::MasterElementType::None) return;
  std::erase_if(masters, [this](auto& master) { return master->Data->Element() != curAttrFilter; });
}

void MasterListWidget::UpdateSort() {
  bool isTutorial = CutsceneManager::Instance().IsPlaying();
  std::ranges::sort(masters, {}, [isTutorial](const auto& master) {
    std::u32string name = engine::Unicode::Decode(master->Name());
    // Tuples compare from left to right, smallest first, so negated values put high numbers in
    // front: rarity 5 at level 10 (-5, -10) comes before rarity 3 at level 40 (-3, -40). As false
    // sorts before true, idle masters precede working ones, and NFT masters go last during a
    // cutscene. Level and supply are widened before the minus sign, so negating them can't
    // overflow. The ID breaks the remaining ties, because this sort doesn't keep equal elements in
    // order.
    return std::tuple(isTutorial && master->IsNFT(), -master->Data->Rarity(), -std::int64_t{master->Level()},
                      master->IsWorking(), name.empty() ? U'\0' : name.front(), -std::int64_t{master->Supply()},
                      master->MasterID());
  });
}

std::shared_ptr<MasterCellDataBase> MasterListWidget::MakeCell(std::shared_ptr<MasterInfo> master) {
  return std::make_shared<MasterCellDataBase>(std::move(master));
}

void MasterListWidget::UpdateList() {
  std::vector<std::shared_ptr<MasterCellDataBase>> cells;
  for (const auto& master : masters) cells.push_back(MakeCell(master));
  masterGrid->Fill(cells);
  // Tests the filtered list, so the tip also appears when the player has masters but none of the
  // chosen element.
  noneTips->SetActive(masters.empty());
}

void MasterListWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
void MasterListWidget::OnClickCollect() { WidgetManager::Instance().Show(MasterWorkBagWidget::kID); }

// The detail and work bag screens close together with the list, as soon as it begins to shrink.
void MasterListWidget::OnBeginShrink() {
  MainHUDWidget::SetDirtyNewIcon();
  WidgetManager::Instance().Hide(MasterDetailWidget::kID);
  WidgetManager::Instance().Hide(MasterWorkBagWidget::kID);
}

// std::exchange() clears IsHideMater as it reads it, so one setting of the flag causes one return
// to the town.
void MasterListWidget::OnEndShrink() {
  UIManager& ui = UIManager::Instance();
  // After an elf's screen has opened a list of masters, closing that list leads back into the town. The ID is checked
  // first, because another list that closes at that moment must not clear IsHideMater.
  if (ui.CurrentViewWidgetID() == ID && std::exchange(PetDetailWidget::IsHideMater, false)) ui.ChangeToBasicState();
}
