#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

namespace engine {
class Grid;
class Label;
class ProgressBar;
class Sprite;
class TextureWidget;
class Toggle;
}  // namespace engine
class ChooseWorkMasterData;
class ElfPetData;
class ElfPetLookView;
class EquipmentSlot;
class MasterInfo;
class MasterLookView;

// All about one master, over the list that it was chosen from. On the left is the master with what it wears and its
// elf; on the right are its talents, its skills or its work (MasterDetailWork.cpp).
class MasterDetailWidget final : public PopupBaseType1 {
 public:
  enum class PageTab { Attr, Skill, Work };
  enum class EquipTab { ZhuangBei, PeiJian };  // equipment, and what it came with
  // Why it was opened. While a master is being packed up, it can only be looked at.
  enum class State { None, SetInWorkHouse, SetWork, Packing };
  static constexpr std::string_view kID = "Master/MasterDetailWidget";

  // With a job, on the page of its work. Nothing happens without a master.
  static void Open(std::shared_ptr<MasterInfo> master, State state = State::None,
                   std::shared_ptr<ChooseWorkMasterData> job = nullptr);
  // Into the first free room of the work house, or out of its room. An answer to a question may outlive the screen.
  static void DoSetWorkHouse(std::int64_t masterId, bool movesIn);

  void UpdateView();
  void OnClickZhuangBei() { ShowEquipTab(EquipTab::ZhuangBei); }
  void OnClickPeiJian() { ShowEquipTab(EquipTab::PeiJian); }
  void OnClickAttrTab() { ShowPage(PageTab::Attr); }
  void OnClickSkillTab() { ShowPage(PageTab::Skill); }
  void OnClickWorkTab();
  void OnClickEquipmentSlot(EquipmentSlot* slot);
  void OnClickSelectElfPet();
  void OnClickRenewBtn();
  void OnClickHelp();
  void OnClickClose() { Hide(); }

  void OnClickSelectWorkContent();
  void OnClickStartWork();
  void OnClickStopWork();
  void OnClickGoMaster();
  void OnClickAddSupply();
  void OnToggleAutoSupplyAdd();
  void OnClickAddWorkHouse();
  void OnClickRemoveWorkHouse();

  void Start() override;
  void OnUpdateView() override;
  void OnEndExpand() override;
  void OnUpdateState() override;
  void OnBeginShrink() override;

  using Part = engine::Ref<engine::SceneObject>;
  Part ZhuangBei, PeiJian, BtnAttrTab, BtnSkillTab, BtnWorkTab;
  Part ZhuangBeiRoot, PeiJianRoot, AttrPage, SkillPage, WorkPage;
  Part RenewBtnGo, DurationTextGo, WorkNoneTips, elfPetNone;
  Part BtnAddWorkHouse, BtnRemoveWorkHouse, BtnStartWork, BtnStopWork, BtnGoMaster, BtnSupplyAdd;
  engine::Ref<engine::Label> Name, NFTID, DurationText, ExpCount, Level, Prosperity, SupplyCount, WorkName, WorkTime;
  engine::Ref<engine::Sprite> Quality, Attr;
  engine::Ref<engine::TextureWidget> WorkIcon;
  engine::Ref<engine::ProgressBar> ExpBar, SupplyBar;
  engine::Ref<engine::Grid> AttrGrid, SkillGrid;
  engine::Ref<engine::Toggle> ToggleAutoSupplyAdd;
  engine::Ref<MasterLookView> lookView;
  engine::Ref<ElfPetLookView> petLookView;

  PageTab curPageTab = PageTab::Skill;
  EquipTab curEquipTab = EquipTab::ZhuangBei;
  State state = State::None;
  std::shared_ptr<ChooseWorkMasterData> chooseWorkData;
  std::shared_ptr<MasterInfo> master;
  std::shared_ptr<ElfPetData> elfPet;

 private:
  static void TabSwitchChanged(engine::SceneObject& tab, bool isOn);
  void OnListChanged();
  void ShowLook();
  void ShowEquipTab(EquipTab tab);
  void ShowPage(PageTab page);
  void UpdateZhuangBei();
  void UpdatePeiJian();
  void UpdateAttrPage();
  void UpdateSkillPage();
  void UpdateWorkPage();
  void UpdateWorkContentState();
  void SetWorkTime();
  void SendToWork(int payTimes);
  // These tell the player why not.
  bool RefusesWhilePacking() const;
  bool RefusesChange() const;
  // False for a touch that comes right after the last one.
  bool RecordAddOrRemoveMasterToHouse();

  engine::SubscriptionSet subscribe;
  engine::Subscription masterChanges_;
  double lastTime = 0, houseButtonsRestUntil_ = 0;
};
