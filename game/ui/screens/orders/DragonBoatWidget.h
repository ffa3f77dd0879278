#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class DragonBoat;
class DragonBoatSlotItem;

// The screen of the town's boats, with a lane for each. An empty box has a menu: one for the owner, another for a
// visitor who helps. Boats are numbered from 1.
class DragonBoatWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "DragonBoat Widget";

  // Returns nullptr if the screen is closed or does not show its boats yet.
  static DragonBoatWidget* Find();
  // Like Find(), but returns nullptr while a lesson's boat is shown. Code that handles an answer uses this, because the
  // screen that sent the request may have been closed and another one opened.
  static DragonBoatWidget* FindWithOwnBoats();
  static void PlayLoadSound();
  // Tells the player that somebody else has already filled the box. The screen stays open, and is redrawn when the
  // change of the box arrives.
  static void TellBoxIsFilled();

  // Lets the boats appear in their places the next time, without sailing in.
  void InitDragonBoat();
  // Reads the boats' data and redraws them, except for boats that are moving.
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
  // Reads the data of this boat. Returns its lane, or nullptr if there is no such lane.
  DragonBoat* Reload(int boatIndex);

  // Opens the menu over a box. Returns the object with the menu's contents, or nullptr if the menu cannot be opened
  // now.
  engine::SceneObject* OpenMenu(std::string_view name, const DragonBoatSlotItem& cell, int boatIndex);
  // Whether the player can ask for help with a box. Only one box of a boat can ask at a time.
  bool IsNeedHelpPossible() const;
  void SupplyStuff();
  void SendBoatBoxSupply(int boatIndex, std::int16_t boxNo);

  // The boat and the box for which the last menu was opened.
  int curTabIndex_ = 1;
  std::shared_ptr<Kivra::BoatBox> selectedBox_;
};
