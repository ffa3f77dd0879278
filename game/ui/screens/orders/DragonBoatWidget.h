#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class DragonBoat;
class DragonBoatSlotItem;

// The screen of the town's boats, a lane for each, with the menus that open over a box: the owner's, and that of a
// visitor who helps. Boats are numbered from 1.
class DragonBoatWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "DragonBoat Widget";

  // Once it shows its boats.
  static DragonBoatWidget* Find();
  // Nothing while it shows a lesson's boat. Who has asked for something may have closed the screen and opened another.
  static DragonBoatWidget* FindWithOwnBoats();
  static void PlayLoadSound();
  // Somebody else was faster. The screen stays, and the news of that box redraws it.
  static void TellBoxIsFilled();

  // The boats will be in their places at once.
  void InitDragonBoat();
  // A boat that moves takes up its data and is drawn when it has stopped.
  void SetDragonBoatView(bool isMove);
  void SetDragonBoatView(bool isMove, int refID);
  void MoveOutBoatForSend(int boatRefID);
  void MoveOutBoatForSwitch(int boatRefID);
  void UpdateRewardCoolTime(int boatIndex) { Reload(boatIndex); }

  void ShowActionMenu(const DragonBoatSlotItem& cell, int boatIndex);
  void ShowHelpMenu(const DragonBoatSlotItem& cell, int boatIndex);
  void HideActionMenu();
  void HideHelpActionMenu();
  void OnClickActionShipping();
  void OnClickActionHelpShipping();
  void OnClickActionHelp();
  void OnClickShortCut();
  void OnClickClose();

  void BuildBoat(int index);
  void BuildBoatComplete(int index);
  void ReceiveBoatReward(int boatIndex);
  void RequestTimeSkipByAd(int boatIndex);

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  std::vector<engine::Ref<DragonBoat>> dragonBoatList;

 private:
  // Has the lane take up its boat's data. Nothing when there is no such lane.
  DragonBoat* Reload(int boatIndex);

  // Gives its contents; nothing while a request is under way.
  engine::SceneObject* OpenMenu(std::string_view name, const DragonBoatSlotItem& cell, int boatIndex);
  // One box of a boat asks for help at a time.
  bool IsNeedHelpPossible() const;
  void SupplyStuff();
  void SendBoatBoxSupply(int boatIndex, std::int16_t boxNo);

  // What the last menu was opened for.
  int curTabIndex_ = 1;
  std::shared_ptr<Kivra::BoatBox> selectedBox_;
};
