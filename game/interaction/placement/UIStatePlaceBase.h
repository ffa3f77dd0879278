#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/UIStateBase.h"
#include "game/interaction/placement/PlaceHelper.h"

class PlacementData;

// The player holds an object over the cells of the town or of a room, and can drag it, turn it and set it down. The
// object is drawn over everything else, and a bar of buttons calls the functions of this state.
//
//   OnTouchBegin: BeginTouch(screenPos);
//   OnTouchMove:  if (FollowTouch(screenPos) && Aim(posData, ray, mask)) { test the cells; let the model follow }
//   OnTouchEnd:   snap the model to its cells; EndTouch();
//
// All three return InputResult::Override.
class UIStatePlaceBase : public UIStateBase {
 public:
  explicit UIStatePlaceBase(UIState mode) : UIStateBase(mode) {}

  void Enter() override;
  void Leave() override;
  // Rooms do not scroll, so their states override this and only call GridSystem::UpdateOccupantTexture.
  void Update() override;
  bool HasCameraStateControl() const override { return true; }
  float GetMaxTouchDistance() const override { return 200; }
  engine::SceneObject* GetTouchTarget() const override { return targetObj.Get(); }
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;

  virtual void ExitMode();
  bool GetButtonMode() const { return placeButtonMode; }

  // Called by the buttons. Some of these functions end the state, so callers must hold it by shared_ptr.
  virtual void OkPlace() = 0;
  virtual void CancelPlace() = 0;
  virtual void UpdateDir() = 0;
  virtual void RetrievalProp() {}
  virtual void RetrievalAllProp() {}
  virtual void FillLinoleum() {}
  virtual void FillWallPaper() {}
  virtual void MoveUp() {}
  virtual void MoveDown() {}

  // Whether a tap picks up this object while the player moves things in the town.
  static bool IsPlaceSupportID(const InstanceID& id);

  // Shows the dust of an object that is `width` cells wide, at `orgPos` or, if that is zero, at the held object.
  engine::Routine PlaceFx(int width, engine::Vector3 orgPos) const;

  engine::Ref<engine::SceneObject> targetObj;  // the held object
  InstanceID targetInstance;                   // has the number 0 if the object is new

 protected:
  void ShowMoveOutdoor(bool rotate, bool isPlaceable, bool isRemoveAll, bool isplaceMode, bool isPriceCrystal,
                       std::int32_t element) const;
  void ShowMoveIndoor(bool rotate, bool hangalbe, bool isPlaceable, bool isStackObj, bool isplaceMode, bool isLinoleum,
                      bool isWallPaper, bool isPartition) const;
  static void HideMoveSupport();
  // Runs PlaceFx() at the held object. The effect goes on after the state has ended.
  void PlayPlaceFx(int width) const;

  // Returns the cell under `lastTargetDragPos`, where a new object appears.
  GridPos CalcStartPos() const;

  // Decides whether the finger drags the held object or the view.
  void BeginTouch(const Vector3& screenPos);
  // Pans the view if that is dragged and `mayPan` is true. Returns true if the caller has to move the held object.
  bool FollowTouch(const Vector3& screenPos, bool mayPan = true);
  void EndTouch();
  // Called at the end of a touch: snaps the held object to its cells and updates the buttons, which show whether it may
  // stay there.
  virtual void Settle() = 0;
  // Sets the placement's cell and exact position to those under the finger. Returns false and changes nothing if there
  // is no ground.
  bool Aim(PlacementData& placement, const Ray& ray, std::uint32_t groundMask) const;

  // The held objects and their grids. Touching them starts a drag, and the search for the ground ignores them.
  PlaceHelper::Excludes touchExcludes;
  bool placeButtonMode = false;  // whether the state goes on after an object has been set down
  bool needUpdate = false;       // whether the view scrolls while the finger is near the border of the screen
  Vector3 lastTargetDragPos;
  bool dragWorld = false;    // whether the finger moves the view
  bool noHitObject = false;  // whether the touch began beside the held object and may still be a tap

 private:
  // Called when the player zooms or turns the view with two fingers: ends the first touch, because there will be no
  // OnTouchEnd() for it.
  void LoseTouch();

  bool isTouched_ = true;  // whether a finger is down; the one that started this state may still be
};
