#pragma once

#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"

class Identity;

// The player picks up what stands in the town, and moves, turns, stores or removes it. A move is shown at once and
// told to the server afterwards. Entered by a long press it ends with that one thing; by the HUD's button it goes on
// until the player leaves it.
class UIStatePlaceOutdoorSelect final : public UIStatePlaceOutdoorBase {
 public:
  UIStatePlaceOutdoorSelect(Identity* targetIdentity, bool placeButton);

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;
  void ExitMode() override;
  void UpdateDir() override;
  // What is held has another scene object now.
  void ChangeCompleteTarget(engine::SceneObject* target);

  // Into the storage: what is held; all tiles of its design.
  void RetrievalProp() override;
  void RetrievalPropsByID();
  // For good, after a question.
  void RemoveSelectedOutsideItem();
  // Marks what is held for being moved to another page of the town.
  void SelectMovingProp(bool active);
  static void ShowMovingProps(bool active);

 private:
  void SelectPlaceTarget();
  void SwitchTo(const Identity& other);
  void Settle() override;
  bool Fits(const GridRect& rect) override;
  void SetPlaceProp();
  void ResetPlaceProp();
  void LetGo();
  void ShowButtons() const;

  // Storing and removing (UIStatePlaceOutdoorStoring.cpp).
  void StoreFacility();
  void StorePet();
  void StoreStatue();
  void FinishStoring();
  void Confirm(std::string title, std::string message, Core::Action<> onYes);

  engine::Ref<engine::SceneObject> touchBeginObj;  // what a tap would pick up
  bool isFloorTile = false, isFenceTile = false;
};
