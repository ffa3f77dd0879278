#pragma once

#include "game/world/fields/TreeObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class TreeData;

// Brings a fruit tree into the town.
class TreeController final : public HolderController {
 public:
  explicit TreeController(std::shared_ptr<TreeData> data);
  void SetData(std::shared_ptr<TreeData> data);

  // Shows it as it grows out of the ground.
  void SpawnSprout();
  void OnLoad() override { OnLoad(false); }
  void OnLoad(bool sproutMode);
  void OnFree() override;
  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void UpdateLuckyPowder() override;
  // Once for each time that powder was strewn.
  void PlayUsePowderEffect() override;

  void OnShakeTree();
  void OnStrikeTree();
  void OnWiltTree();
  // It is to look as its data says, when it has finished what it is doing.
  void ChangeTreeState();

  // Asks visitors for water, if they are far enough to give some.
  void SetNeedHelp();
  void ShowNeedHelp();
  void HideNeedHelp();
  bool SetHelpCueLevelLimit(bool visible) const;
  void UpdateHelpCue();
  // The can of the sign pours. The tree is locked meanwhile.
  void PlayHelpingFX();
  void SetHelpedUser();

  std::shared_ptr<TreeData> Data;
  engine::Ref<TreeObject> Object;  // while it is loaded

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  bool IsShown() const { return Object && IsInCurrentWorld(); }
  // Ends with the tree's scene object, and so before this does.
  engine::Routine WateringAnim();
  void EndWatering();

  engine::Ref<engine::SceneObject> helperWidget, helpCue;
  bool helpCueVisible = false;
  bool isPouring_ = false;
};
