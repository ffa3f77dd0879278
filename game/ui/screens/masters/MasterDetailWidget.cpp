/*
 * Fills the detail screen of one master and keeps it up to date while it is open. Open stores the
 * master, the purpose and the job in the widget; OnUpdateView then subscribes to the master, the
 * player's equipment and the list of masters. A change of the master runs UpdateView, which
 * redraws the general part and the two open tabs. The models of the master and its elf are shown
 * only once the screen has slid in, and OnBeginShrink ends the subscriptions and hides the models.
 * Changes by the player first pass RefusesChange or RefusesWhilePacking.
 */
#include "game/ui/screens/masters/MasterDetailWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/services/PackingManager.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterContentChoosers.h"
#include "game/ui/screens/masters/MasterHiringUtilities.h"
#include "game/ui/screens/masters/MasterHiringWidget.h"
#include "game/ui/screens/masters/MasterLookView.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/pets/PetLookViews.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "game/ui/screens/shared/SkillRows.h"
#include "schema/design/Clothing.h"
#include "schema/design/Level.h"
#include "schema/design/Master.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Master.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<MasterDetailWidget, PopupBaseType1> declaredMasterDetailWidget(
    "MasterDetailWidget", [](auto& type) {
      type.Field("ZhuangBei", &MasterDetailWidget::ZhuangBei);
      type.Field("PeiJian", &MasterDetailWidget::PeiJian);
      type.Field("BtnAttrTab", &MasterDetailWidget::BtnAttrTab);
      type.Field("BtnSkillTab", &MasterDetailWidget::BtnSkillTab);
      type.Field("BtnWorkTab", &MasterDetailWidget::BtnWorkTab);
      type.Field("ZhuangBeiRoot", &MasterDetailWidget::ZhuangBeiRoot);
      type.Field("PeiJianRoot", &MasterDetailWidget::PeiJianRoot);
      type.Field("AttrPage", &MasterDetailWidget::AttrPage);
      type.Field("SkillPage", &MasterDetailWidget::SkillPage);
      type.Field("WorkPage", &MasterDetailWidget::WorkPage);
      type.Field("RenewBtnGo", &MasterDetailWidget::RenewBtnGo);
      type.Field("DurationTextGo", &MasterDetailWidget::DurationTextGo);
      type.Field("WorkNoneTips", &MasterDetailWidget::WorkNoneTips);
      type.Field("elfPetNone", &MasterDetailWidget::elfPetNone);
      type.Field("BtnAddWorkHouse", &MasterDetailWidget::BtnAddWorkHouse);
      type.Field("BtnRemoveWorkHouse", &MasterDetailWidget::BtnRemoveWorkHouse);
      type.Field("BtnStartWork", &MasterDetailWidget::BtnStartWork);
      type.Field("BtnStopWork", &MasterDetailWidget::BtnStopWork);
      type.Field("BtnGoMaster", &MasterDetailWidget::BtnGoMaster);
      type.Field("BtnSupplyAdd", &MasterDetailWidget::BtnSupplyAdd);
      type.Field("Name", &MasterDetailWidget::Name);
      type.Field("NFTID", &MasterDetailWidget::NFTID);
      type.Field("DurationText", &MasterDetailWidget::DurationText);
      type.Field("ExpCount", &MasterDetailWidget::ExpCount);
      type.Field("Level", &MasterDetailWidget::Level);
      type.Field("Prosperity", &MasterDetailWidget::Prosperity);
      type.Field("SupplyCount", &MasterDetailWidget::SupplyCount);
      type.Field("WorkName", &MasterDetailWidget::WorkName);
      type.Field("WorkTime", &MasterDetailWidget::WorkTime);
      type.Field("Quality", &MasterDetailWidget::Quality);
      type.Field("Attr", &MasterDetailWidget::Attr);
      type.Field("WorkIcon", &MasterDetailWidget::WorkIcon);
      type.Field("ExpBar", &MasterDetailWidget::ExpBar);
      type.Field("SupplyBar", &MasterDetailWidget::SupplyBar);
      type.Field("AttrGrid", &MasterDetailWidget::AttrGrid);
      type.Field("SkillGrid", &MasterDetailWidget::SkillGrid);
      type.Field("ToggleAutoSupplyAdd", &MasterDetailWidget::ToggleAutoSupplyAdd);
      type.Field("lookView", &MasterDetailWidget::lookView);
      type.Field("petLookView", &MasterDetailWidget::petLookView);
      type.Operation("OnClickZhuangBei", &MasterDetailWidget::OnClickZhuangBei);
      type.Operation("OnClickPeiJian", &MasterDetailWidget::OnClickPeiJian);
      type.Operation("OnClickAttrTab", &MasterDetailWidget::OnClickAttrTab);
      type.Operation("OnClickSkillTab", &MasterDetailWidget::OnClickSkillTab);
      type.Operation("OnClickWorkTab", &MasterDetailWidget::OnClickWorkTab);
      type.Operation("OnClickSelectElfPet", &MasterDetailWidget::OnClickSelectElfPet);
      type.Operation("OnClickRenewBtn", &MasterDetailWidget::OnClickRenewBtn);
      type.Operation("OnClickHelp", &MasterDetailWidget::OnClickHelp);
      type.Operation("OnClickClose", &MasterDetailWidget::OnClickClose);
      type.Operation("OnClickSelectWorkContent", &MasterDetailWidget::OnClickSelectWorkContent);
      type.Operation("OnClickStartWork", &MasterDetailWidget::OnClickStartWork);
      type.Operation("OnClickStopWork", &MasterDetailWidget::OnClickStopWork);
      type.Operation("OnClickGoMaster", &MasterDetailWidget::OnClickGoMaster);
      type.Operation("OnClickAddSupply", &MasterDetailWidget::OnClickAddSupply);
      type.Operation("OnToggleAutoSupplyAdd", &MasterDetailWidget::OnToggleAutoSupplyAdd);
      type.Operation("OnClickAddWorkHouse", &MasterDetailWidget::OnClickAddWorkHouse);
      type.Operation("OnClickRemoveWorkHouse", &MasterDetailWidget::OnClickRemoveWorkHouse);
      // Back navigation does the same as the close button.
      type.Operation("OnNavigateBack", &MasterDetailWidget::OnClickClose);
    });

void MasterDetailWidget::Open(std::shared_ptr<MasterInfo> master, State state,
                              std::shared_ptr<ChooseWorkMasterData> job) {
  if (!master) return;
  // The setup captures the parameters by reference, so it relies on Show running it before Open
  // returns. It copies the pointers into the widget, which thereby shares ownership of the master
  // and the job.
  WidgetManager::Instance().Show<MasterDetailWidget>([&](MasterDetailWidget* detail) {
    detail->master = master;
    detail->state = state;
    detail->chooseWorkData = job;
    detail->curPageTab = job ? PageTab::Work : PageTab::Skill;
  });
}

void MasterDetailWidget::Start() { SetupViewTransform(object->At("Child")); }

void MasterDetailWidget::OnUpdateView() {
  if (state == State::Packing) UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  // With Packing, UseBackscreen provides the background, so the screen's own shade is turned off.
  viewTransform->At("Shade")->SetActive(state != State::Packing);
  // Ends the earlier subscriptions, so that running this again doesn't make each change call its
  // handler twice.
  subscribe.Clear();
  // Kept apart from the set because OnListChanged has to replace this one alone when the master
  // object changes.
  masterChanges_ = master->ChangedAt.Subscribe([this] { UpdateView(); });
  auto& equipmentChanges = Me().Equipment->EquipmentChangedAt;
  equipmentChanges.Subscribe([this] { UpdateZhuangBei(); }).EndWith(subscribe);
  // Drops the first notice of the list, unlike the two subscriptions above, which act on theirs.
  MasterScreens::Masters().ListChangedAt.Skip(1).Subscribe([this] { OnListChanged(); }).EndWith(subscribe);
}

// Follows the master when the list holds a new object for it. The same object needs no action, and
// with Packing the screen keeps the master it was opened with. A master who is gone closes the
// screen. Otherwise the job must get the new object too, or the screen and the job would refer to
// different objects.
void MasterDetailWidget::OnListChanged() {
  auto current = MasterScreens::Current(master);
  if (current == master || state == State::Packing) return;
  if (!current) return Hide();
  master = current;
  if (chooseWorkData) chooseWorkData->master = master;
  // Later changes are announced by the new object, so listening to the old one would leave the
  // screen stale.
  masterChanges_ = master->ChangedAt.Subscribe([this] { UpdateView(); });
}

void MasterDetailWidget::OnEndExpand() {
  MyAvatarData& player = Me();
  // A change of equipment redraws the look only if the master is not an NFT.
  auto dressAnew = [this] {
    if (!master->IsNFT()) ShowLook();
  };
  // The first notice is skipped because ShowLook runs right below; otherwise the look could be
  // built twice on opening.
  player.Equipment->EquipmentChangedAt.Skip(1).Subscribe(dressAnew).EndWith(subscribe);
  ShowLook();
  // Looked up once per opening. OnClickSelectElfPet later passes on this result, which is nullptr
  // if no elf follows the master.
  elfPet = player.GetElfPetByFollowTarget(ElfPetFollowTarget::Master, master->MasterID());
  elfPetNone->SetActive(!elfPet);
  petLookView->elfPet = elfPet;
  elfPet ? petLookView->ShowElfPetView() : petLookView->HideElfPetView();
}

void MasterDetailWidget::ShowLook() {
  lookView->appearence = master->Appearence;
  lookView->ShowAppearence();
}

// Undoes what OnUpdateView and OnEndExpand set up. The master's subscription is not in the set and
// has to be ended separately. The choosers of work and food are closed as well, since they would
// otherwise stay open without this screen.
void MasterDetailWidget::OnBeginShrink() {
  subscribe.Clear();
  masterChanges_.End();
  MainHUDWidget::SetDirtyNewIcon();
  lookView->HideAppearence();
  petLookView->HideElfPetView();
  WidgetManager::Instance().Hide(MasterWorkContentSelectWidget::kID);
  WidgetManager::Instance().Hide(MasterAddSupplyContentSelectWidget::kID);
}

// Redraws from the master's current record. It may run many times during one opening, so each step
// sets its part anew, including what must be hidden.
void MasterDetailWidget::UpdateView() {
  const Kivra::MasterInfo& record = *master->Data;
  NFTID->text = FillIn(StringUtil::GetUIString("Master_NFTID"), {std::to_string(master->NFTID())});
  NFTID->object->SetActive(master->IsNFT());
  bool isHired = record.masterType() == Kivra::MasterType::MasterHire;
  RenewBtnGo->SetActive(isHired);
  DurationTextGo->SetActive(isHired);
  // Ends the countdown started by an earlier update. Without this, each update of a hired master
  // would add another routine that writes to DurationText, and one could go on after the master is
  // no longer hired.
  StopAllRoutines();
  if (isHired) {
    StartRoutine(MasterHiringUtilities::CountDownDurationAsync(master->Data, DurationText,
                                                               StringUtil::GetUIString("Master_Rental_09") + ": "));
  }

  MasterScreens::ShowSupply(*master, *SupplyBar, *SupplyCount);
  // Without a level record the needed experience counts as 0. The bar is then empty and the text
  // shows 0%, which also avoids a division by zero.
  std::int64_t exp = master->Exp(), needed = master->MasterLevelRef ? master->MasterLevelRef->Exp() : 0;
  ExpBar->SetValue(needed > 0 ? static_cast<float>(exp) / static_cast<float>(needed) : 0);
  // Multiplies before the integer division, because 50 / 200 alone would give 0. With 50 of 200,
  // 50 * 100 / 200 gives "50/200(25%)"; with 250 of 200, the 125 is capped and gives
  // "250/200(100%)". A fraction is cut off, so 199 of 200 shows 99%.
  ExpCount->text =
      fmt::format("{}/{}({}%)", exp, needed, needed > 0 ? std::clamp<std::int64_t>(exp * 100 / needed, 0, 100) : 0);
  Level->text = std::to_string(master->Level());
  Name->text = GUIUtil::ConvertQualityColorName(master->Name(), record.Rarity());
  Attr->spriteName = GUIUtil::GetElementSpriteName(static_cast<int>(record.Element()));
  Quality->spriteName = GUIUtil::GetMasterQualitySpriteName(record.Rarity());
  // Only the open tabs are redrawn here. The others are filled when the player switches to them.
  ShowEquipTab(curEquipTab);
  ShowPage(curPageTab);
}

void MasterDetailWidget::TabSwitchChanged(engine::SceneObject& tab, bool isOn) {
  tab.At("on")->SetActive(isOn);
  tab.At("off")->SetActive(!isOn);
}

// Stores the tab before drawing, so that the next UpdateView shows the same one again. Its content
// is filled on each switch, because changes of the master don't redraw a hidden tab.
void MasterDetailWidget::ShowEquipTab(EquipTab tab) {
  curEquipTab = tab;
  bool isEquipment = tab == EquipTab::ZhuangBei;
  ZhuangBeiRoot->SetActive(isEquipment);
  PeiJianRoot->SetActive(!isEquipment);
  TabSwitchChanged(*ZhuangBei, isEquipment);
  TabSwitchChanged(*PeiJian, !isEquipment);
  isEquipment ? UpdateZhuangBei() : UpdatePeiJian();
}

void MasterDetailWidget::ShowPage(PageTab page) {
  curPageTab = page;
  // Ties each page to its tab, its content and the method that fills it, so a new page needs a row
  // here besides its PageTab value. The loop turns off the pages that aren't chosen and runs the
  // update of the chosen one only.
  const struct {
    PageTab which;
    Part tab, content;
    void (MasterDetailWidget::*update)();
  } pages[] = {{PageTab::Attr, BtnAttrTab, AttrPage, &MasterDetailWidget::UpdateAttrPage},
               {PageTab::Skill, BtnSkillTab, SkillPage, &MasterDetailWidget::UpdateSkillPage},
               {PageTab::Work, BtnWorkTab, WorkPage, &MasterDetailWidget::UpdateWorkPage}};
  for (const auto& each : pages) {
    each.content->SetActive(each.which == page);
    TabSwitchChanged(*each.tab, each.which == page);
    if (each.which == page) (this->*each.update)();
  }
}

// The work page is the one page closed to a master that is being packed; the talents and skills
// can still be read.
void MasterDetailWidget::OnClickWorkTab() {
  if (!RefusesWhilePacking()) ShowPage(PageTab::Work);
}

// Runs when the tab is shown and also straight from the equipment subscription, so it may run
// while the other tab is open. It therefore leaves the visibility of the tabs alone.
void MasterDetailWidget::UpdateZhuangBei() {
  constexpr int kSlots = 8;
  auto worn = Me().Equipment->GetMasterEquipments(master->MasterID());
  for (EquipmentSlot* slot : GUIUtil::CreateItem<EquipmentSlot>(ZhuangBeiRoot.Get(), kSlots, true)) {
    auto piece = std::ranges::find_if(worn, [slot](const auto& each) {
      // Sockets are bit masks, and a piece fits if it covers every bit of the slot. For a slot of
      // 2, a piece of 6 matches, since 6 & 2 is 2, while a piece of 4 gives 0 and doesn't. A piece
      // that covers several slots thus appears in each of them.
      return (EquipmentExtensionMethods::GetSocket(*each->EquipmentRef) & slot->SlotSocket) == slot->SlotSocket;
    });
    slot->onClickSlot = [this](EquipmentSlot* touched) { OnClickEquipmentSlot(touched); };
    slot->SetData(piece == worn.end() ? nullptr : *piece);
  }
  // Adds up the worn pieces and not the slots, so a piece shown in two slots counts once.
  std::int64_t prosperity = 0;
  for (const auto& piece : worn) prosperity += piece->EquipmentRef->Prosperity();
  Prosperity->text = std::to_string(prosperity);
}

void MasterDetailWidget::UpdatePeiJian() {
  constexpr int kSlots = 5;
  const auto& pieces = master->Data->MountingsList();
  auto slots = GUIUtil::CreateItem(PeiJianRoot.Get(), kSlots, true);
  // Goes by the slots, not by the pieces. With 3 pieces, the icons 0 to 2 are shown and 3 and 4
  // are hidden; a sixth piece would not be shown. The index test also keeps pieces[i] within the
  // list.
  for (std::size_t i = 0; i < slots.size(); i++) {
    auto* icon = slots[i]->At<engine::TextureWidget>("Icon");
    icon->object->SetActive(i < pieces.size());
    if (i < pieces.size()) icon->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(pieces[i]);
  }
}

void MasterDetailWidget::UpdateAttrPage() {
  const Kivra::MasterInfo& record = *master->Data;
  // The order decides which item of the grid gets which value, because the two are matched by
  // index alone. The number of items follows from the array.
  const std::int32_t values[] = {record.Attr_1(), record.Attr_2(), record.Attr_3(),
                                 record.Attr_4(), record.Attr_5(), record.Attr_6()};
  auto items = GUIUtil::CreateItem(AttrGrid->object, std::size(values), true);
  for (std::size_t i = 0; i < items.size(); i++) items[i]->At<engine::Label>("Count")->text = std::to_string(values[i]);
  AttrGrid->Reposition();
}

void MasterDetailWidget::UpdateSkillPage() {
  // The skill rows take the level counted from 0, so a master of level 1 passes 0.
  SkillRows::Show(*SkillGrid, master->Skill(), master->Level() - 1);
  // Exactly one of the two buttons is visible, depending on whether the master lives in the work
  // house.
  BtnAddWorkHouse->SetActive(!master->InWorkHouse());
  BtnRemoveWorkHouse->SetActive(master->InWorkHouse());
}

// Besides answering, this shows a hint, so it belongs in reactions to a touch and not in code that
// merely draws the screen.
bool MasterDetailWidget::RefusesWhilePacking() const {
  if (state == State::Packing) MasterScreens::Hint("BoxingFactory_UncontrollableMaster");
  return state == State::Packing;
}

// The test for packing comes first and ends the evaluation if it refuses, so the second check
// doesn't run and the player gets a single message.
bool MasterDetailWidget::RefusesChange() const {
  return RefusesWhilePacking() || !PackingManager::Instance().CheckNFTCanUse(PackType::Master, master->MasterID());
}

// Opens the choice of equipment for the touched slot, with this master as the owner and the slot's
// present piece as the current one. Nothing is returned here: the slots are redrawn by the
// subscription to EquipmentChangedAt.
void MasterDetailWidget::OnClickEquipmentSlot(EquipmentSlot* slot) {
  if (RefusesChange()) return;
  WidgetManager::Instance().Show<EquipmentSelectWidget>([&](EquipmentSelectWidget* choice) {
    choice->SelectSocket = slot->SlotSocket;
    choice->TargetOwner = Kivra::EquipOwner::Master;
    choice->TargetOwnerID = master->MasterID();
    choice->CurEquip = slot->equipmentData;
  });
}

void MasterDetailWidget::OnClickSelectElfPet() {
  if (RefusesChange()) return;
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::Elf);
  // A level equal to the permit level is enough. The test comes before the other widgets are
  // hidden, so a refused player stays on this screen.
  if (Me().Level < level) return MasterScreens::Hint("ElfPet_SelectElfButNoUnlockTips");
  UIManager::Instance().HideWidgetsToPetWidgets();
  PetSelectFollowWidget::Open(elfPet, ElfPetFollowTarget::Master, master->MasterID());
}

void MasterDetailWidget::OnClickRenewBtn() { MasterHiringWidget::OpenToRenew(master); }

void MasterDetailWidget::OnClickHelp() {
  Hide();  // otherwise it would stay open over the town after the help, if the list of tokens has opened it
  FAQWidget::Open(6200);
}
