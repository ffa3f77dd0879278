#pragma once

#include "engine/routine/Routine.h"
#include "game/data/town/production/HanderTarget.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>

class SpecialtyMakerData;

// Base of the three screens of a specialty maker.
class SpecialtyScreen : public PopupBaseType1 {
 public:
  void Start() override;

  std::int64_t specialtyMakerNo = 0;  // set by the code that opens the screen

 protected:
  // Looks up the maker's data. Returns false if the town has no such maker or the tables have no design for it.
  bool FindMaker();

  std::shared_ptr<SpecialtyMakerData> specialtyData;
};

// Shows a specialty maker at work. Its owner chooses who may help and accepts or refuses a helper. A visitor can offer
// help.
class SpecialtyWidget final : public SpecialtyScreen {
 public:
  static constexpr std::string_view kID = "Specialty Widget";

  void OnToggleFriendOnly();
  void OnToggleGuildOnly();
  void OnClickAccept() { ConfirmHander(true); }
  void OnClickDeny() { ConfirmHander(false); }
  void OnClickLevelUp() { OpenUpgrade("Specialty LevelUp Widget"); }
  void OnClickGradeUp() { OpenUpgrade("Specialty GradeUp Widget"); }
  void OnClickHand();
  void OnClickUserIcon();
  void OnPressItemSlot(engine::SceneObject* slot);
  void OnReleaseItemSlot();
  void OnClickClose();

  // Sends the owner's choice of who may help, if it has changed.
  void SendChosenTarget();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;
  void OnEndShrink() override;

 private:
  void ShowOwnersView();
  void ShowVisitorsView();
  void ShowChosenTarget();
  void ShowHander(engine::SceneObject* panel);
  void ConfirmHander(bool accept);
  void OpenUpgrade(const char* widgetID) const;

  void UpdateItemView();
  engine::Routine UpdateTimer();
  void MakerEffect();
  engine::Routine PlayIconEffect();
  engine::Routine PlayIconSideEffect();
  engine::Routine PlayDotEffect() { return RunLights("Images/Dot", "012", 0.25f); }
  engine::Routine PlayBottomEffect();
  void PlayMLemurEffect();
  // Switches the lights on one by one, in the order of `names`, and then off again, until the work is finished. `step`
  // is in seconds.
  engine::Routine RunLights(const char* path, const char* names, float step);

  engine::Ref<engine::SceneObject> setView, progressView, waitingView, tipView;
  HanderTarget oldTarget, chosenTarget_;  // who may help; the new choice is sent when the screen closes
  bool timeOver = false;
  int lemurTweenID = 0;
};

// Tells visitors that they cannot help again yet.
class HudtipSpecialty final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Hudtip Specialty";

  void Start() override;
  void OnBeginExpand() override;
};

class SpecialtyRoseWidget final : public PopupBaseType1 {};
