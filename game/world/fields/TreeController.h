#pragma once

#include "game/world/fields/TreeObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class TreeData;

// Shows a fruit tree in the town.
class TreeController final : public HolderController {
 public:
  explicit TreeController(std::shared_ptr<TreeData> data);
  void SetData(std::shared_ptr<TreeData> data);

  // SpawnSprout() shows the tree as it grows out of the ground.
  void SpawnSprout();
  void OnLoad() override { OnLoad(false); }
  void OnLoad(bool sproutMode);
  void OnFree() override;
  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void UpdateLuckyPowder() override;
  // Plays the puff of stardust if some was strewn since the last call.
  void PlayUsePowderEffect() override;

  void OnShakeTree();
  void OnStrikeTree();
  void OnWiltTree();
  // Call this after the data has changed. The tree takes its new look after the animations that are still queued.
  void ChangeTreeState();

  // SetNeedHelp() shows or hides the sign with which a tree in another player's town asks for water. A player whose
  // level is too low sees no sign.
  void SetNeedHelp();
  void ShowNeedHelp();
  void HideNeedHelp();
  bool SetHelpCueLevelLimit(bool visible) const;
  void UpdateHelpCue();
  // PlayHelpingFX() lets the sign's watering can pour. The tree is locked meanwhile.
  void PlayHelpingFX();
  void SetHelpedUser();

  std::shared_ptr<TreeData> Data;
  engine::Ref<TreeObject> Object;  // nullptr while the tree is not loaded

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  bool IsShown() const { return Object && IsInCurrentWorld(); }
  // WateringAnim() runs on the tree's scene object, and so ends with that object.
  engine::Routine WateringAnim();
  void EndWatering();

  engine::Ref<engine::SceneObject> helperWidget, helpCue;
  bool helpCueVisible = false;
  bool isPouring_ = false;
};
