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

// Shows everything about one master, over the list in which the player chose the master. On the left are the master,
// its equipment and its elf; on the right are its talents, its skills or its work (MasterDetailWork.cpp).
class MasterDetailWidget final : public PopupBaseType1 {
 public:
  enum class PageTab { Attr, Skill, Work };
  // Equipment that can be changed, and the pieces that the master came with.
  enum class EquipTab { ZhuangBei, PeiJian };
  // Why the screen was opened. With Packing, the master's equipment, elf and work cannot be changed.
  enum class State { None, SetInWorkHouse, SetWork, Packing };
  static constexpr std::string_view kID = "Master/MasterDetailWidget";

  // Opens the screen, with the work page if `job` is given. Does nothing if `master` is nullptr.
  static void Open(std::shared_ptr<MasterInfo> master, State state = State::None,
                   std::shared_ptr<ChooseWorkMasterData> job = nullptr);
  // Moves the master into the first free room of the work house, or out of its room. Static, because the player may
  // answer a question after the screen has closed.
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
  // Both return true if the change is not allowed, and tell the player why.
  bool RefusesWhilePacking() const;
  bool RefusesChange() const;
  // Returns false if the touch comes right after the last one and is to be ignored.
  bool RecordAddOrRemoveMasterToHouse();

  engine::SubscriptionSet subscribe;
  engine::Subscription masterChanges_;
  double lastTime = 0, houseButtonsRestUntil_ = 0;
};
