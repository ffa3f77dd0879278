#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/screens/hud/parts/MainHUDSlotMenu.h"

#include <vector>

namespace engine {
class SpriteAnimation;
}

// The menu in the lower right corner: storage, mail, pets, workers and settings. While it is open, its slots replace
// the usual buttons there. At home, a column of further buttons also replaces the chat's button.
class MainHUDSubMenu final : public MainHUDSlotMenu {
 public:
  MainHUDSubMenu() : MainHUDSlotMenu(160, "BG") {}
  void Awake() override;

  void ShowMyTownView();
  void ShowResidentTownView();
  void ShowNpcTownView() { ShowResidentTownView(); }
  // Updates the menu and closes it.
  void UpdateView();
  // Updates the slots and leaves the menu open or closed.
  void UpdateViewInPosition();

  void ShowMenu(bool active) override;
  void Hide() override;

  // Shows or hides the column of buttons above the menu's button.
  void ShowSetting(bool active);
  void InitSettingPanel(bool isActive);
  void UpdateSettingNewIcon();
  void SetChatBtnView(bool isActive);
  void HideSurveyButton();

  // Updates the marks of all slots but the settings. Returns whether any of them has one, apart from the collection.
  bool UpdateNewIcons();
  bool IsExistNewCostume() const;
  bool IsFieldPetLevelUp() const;
  bool IsMyPetLevelUp() const;
  bool IsFishKeepnetEnable() const;

  // Shows the banner again at home, unless the gauge of the storage is in its place.
  void DefaultSubMenuActiveByStorageInfo();
  void PlayStorageFX() { PlaySlotFX(GetStorageTarget()); }
  void PlayEquipmentFX() { PlaySlotFX(GetClothBagTarget()); }
  bool IsRunningSpriteAnimation() const;

  // Moves the usual buttons out of the way, or back.
  void DefaultSubMenuFX(bool defaultMenuPopDown);
  void DefaultButtonPop(std::size_t index, float delayStart, bool isDefaultMenuPopDown);

  SceneObject* GetMasterTarget() const { return subMenu->Find("0-Master"); }
  SceneObject* GetPackingTarget() const { return subMenu->Find("000-Packing"); }
  SceneObject* GetMasterCollectTarget() const { return subMenu->Find("00-MasterCollect"); }
  SceneObject* GetPetTarget() const { return subMenu->Find("0-Pet"); }
  SceneObject* GetFishKeepnetTarget() const { return subMenu->Find("1-FishKeepnet"); }
  SceneObject* GetMailBoxTarget() const { return subMenu->Find("4-MailBox"); }
  SceneObject* GetStorageTarget() const { return subMenu->Find("6-Storage"); }
  SceneObject* GetClothBagTarget() const { return subMenu->Find("7-ClothBag"); }
  SceneObject* GetCollectionTarget() const { return subMenu->Find("8-Collection"); }
  SceneObject* GetSettingTargetNew() const { return subMenu->Find("A-Setting"); }
  SceneObject* GetFriendTargetNew() const { return Element("RBSafe/H/Friend"); }
  SceneObject* GetChatButtonTarget() const { return Element("RSafe/H/Chat"); }
  SceneObject* GetSnsInviteTarget() const { return Element("RBSafe/H/Panel/View/Grid/SnsInvite"); }
  SceneObject* GetSurveyTarget() const { return Element("RBSafe/H/Panel/View/Grid/Survey"); }

  std::vector<engine::Ref<SceneObject>> _defaultSubMenu;

 private:
  struct DefaultButton {
    float homeY = 0;
    int tweenID = 0;
  };

  void OnSlotPopped() override;
  void OnSlotsReleased() override { DefaultSubMenuActiveByStorageInfo(); }
  void ShowSlots(bool isAtHome);
  void RepositionSettingPanel();
  void PlaySlotFX(SceneObject* slot);

  std::vector<DefaultButton> defaultButtons_;
  bool _defaultSubMenuActive = false;  // whether the usual buttons are lowered
  int settingTweenID = 0, chatTweenID_ = 0;
  engine::Ref<engine::SpriteAnimation> sparkle;  // the effect that was played last
};
