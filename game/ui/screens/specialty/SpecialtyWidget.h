#pragma once

#include "engine/routine/Routine.h"
#include "game/data/town/production/HanderTarget.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>

class SpecialtyMakerData;

// What the three screens of a specialty maker share.
class SpecialtyScreen : public PopupBaseType1 {
 public:
  void Start() override;

  std::int64_t specialtyMakerNo = 0;  // set by whoever opens it

 protected:
  // Looks it up anew. False when the town has no such maker, or the tables no design for it.
  bool FindMaker();

  std::shared_ptr<SpecialtyMakerData> specialtyData;
};

// A specialty maker at work. Its owner says who may lend a hand, and takes or refuses one that is offered; a visitor
// offers one.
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

  // Who may lend a hand, when that has changed.
  void SendChosenTarget();

  void Start() override;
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
  // Switches them on one by one, in the order of their names, and then off again.
  engine::Routine RunLights(const char* path, const char* names, float step);

  engine::Ref<engine::SceneObject> setView, progressView, waitingView, tipView;
  HanderTarget oldTarget, chosenTarget_;  // the choice is sent when the screen closes
  bool timeOver = false;
  int lemurTweenID = 0;
};

// Tells a visitor that they have no hand left to lend.
class HudtipSpecialty final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Hudtip Specialty";

  void Start() override;
  void OnBeginExpand() override;
};

class SpecialtyRoseWidget final : public PopupBaseType1 {};
