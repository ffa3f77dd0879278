#pragma once

#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"

class Identity;

// The player picks up existing objects of the town to move, turn, store or remove them. A move is shown without waiting
// for the servers' answer. After a long press the state ends with that one object; after the HUD's edit button it goes
// on until the player leaves it.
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
  // Called when the held object has got a new scene object.
  void ChangeCompleteTarget(engine::SceneObject* target);

  // RetrievalProp() puts the held object into the storage, RetrievalPropsByID() all tiles of its design.
  void RetrievalProp() override;
  void RetrievalPropsByID();
  // Asks the player and then removes the held object for good. A statue goes into the storage instead.
  void RemoveSelectedOutsideItem();
  // Marks the held object for being moved to another land, or removes that mark.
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

  // These functions store and remove objects. They are defined in UIStatePlaceOutdoorStoring.cpp.
  void StoreFacility();
  void StorePet();
  void StoreStatue();
  void FinishStoring();
  void Confirm(std::string title, std::string message, Core::Action<> onYes);

  engine::Ref<engine::SceneObject> touchBeginObj;  // the object that a tap would pick up
  bool isFloorTile = false, isFenceTile = false;
};
