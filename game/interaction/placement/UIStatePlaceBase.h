#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/UIStateBase.h"
#include "game/interaction/placement/PlaceHelper.h"

class PlacementData;

// The player holds something over the cells of the town or of a room: drags it, turns it, and sets it down. What is
// held is drawn over everything else, with a bar of buttons that call the state.
//
//   OnTouchBegin: BeginTouch(screenPos);
//   OnTouchMove:  if (FollowTouch(screenPos) && Aim(posData, ray, mask)) { test the cells; let the model follow }
//   OnTouchEnd:   snap the model to its cells; EndTouch();
//
// All three answer InputResult::Override.
class UIStatePlaceBase : public UIStateBase {
 public:
  explicit UIStatePlaceBase(UIState mode) : UIStateBase(mode) {}

  void Enter() override;
  void Leave() override;
  // Rooms do not scroll: their states only call GridSystem::UpdateOccupantTexture.
  void Update() override;
  bool HasCameraStateControl() const override { return true; }
  float GetMaxTouchDistance() const override { return 200; }
  engine::SceneObject* GetTouchTarget() const override { return targetObj.Get(); }
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;

  virtual void ExitMode();
  bool GetButtonMode() const { return placeButtonMode; }

  // The buttons of the bars. Each may end the state, so callers hold it by shared_ptr.
  virtual void OkPlace() = 0;
  virtual void CancelPlace() = 0;
  virtual void UpdateDir() = 0;
  virtual void RetrievalProp() {}
  virtual void RetrievalAllProp() {}
  virtual void FillLinoleum() {}
  virtual void FillWallPaper() {}
  virtual void MoveUp() {}
  virtual void MoveDown() {}

  // Whether things of that kind may be picked up.
  static bool IsPlaceSupportID(const InstanceID& id);

  // The dust of something so many cells wide, at that place or, without one, where the held object is.
  engine::Routine PlaceFx(int width, engine::Vector3 orgPos) const;

  engine::Ref<engine::SceneObject> targetObj;  // what is held
  InstanceID targetInstance;                   // number 0 for something new

 protected:
  void ShowMoveOutdoor(bool rotate, bool isPlaceable, bool isRemoveAll, bool isplaceMode, bool isPriceCrystal,
                       std::int32_t element) const;
  void ShowMoveIndoor(bool rotate, bool hangalbe, bool isPlaceable, bool isStackObj, bool isplaceMode, bool isLinoleum,
                      bool isWallPaper, bool isPartition) const;
  static void HideMoveSupport();
  // PlaceFx where the held object is; it outlives the state.
  void PlayPlaceFx(int width) const;

  // The cell under the place where something has left the catalogue.
  GridPos CalcStartPos() const;

  // Decides whether the finger drags what is held, or the view.
  void BeginTouch(const Vector3& screenPos);
  // Pans the view, if that is what the finger does and may do. True when it drags what is held.
  bool FollowTouch(const Vector3& screenPos, bool mayPan = true);
  void EndTouch();
  // The end of a drag: what is held comes to rest on its cells, and its bar tells whether it may stay there.
  virtual void Settle() = 0;
  // Gives the placement the cell and the floating place under the finger. False, and nothing changes, without ground.
  bool Aim(PlacementData& placement, const Ray& ray, std::uint32_t groundMask) const;

  // What is held, and its grid: a drag begins on them, and looks through them for the ground.
  PlaceHelper::Excludes touchExcludes;
  bool placeButtonMode = false;  // the state stays when something has been set down
  bool needUpdate = false;       // the view scrolls while the finger is near the screen's border
  Vector3 lastTargetDragPos;
  bool dragWorld = false;    // the finger moves the view
  bool noHitObject = false;  // it began beside what is held, and may still be a tap

 private:
  // The finger is not heard of again when another one joins it.
  void LoseTouch();

  bool isTouched_ = true;  // by the finger that has brought the player here
};
