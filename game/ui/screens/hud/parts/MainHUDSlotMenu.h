#pragma once

#include "engine/math/Curve.h"
#include "game/foundation/Action.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <vector>

// A row of slots that waits below the edge of the screen, and rises when its button is tapped. A single slot also rises
// while rewards fly to it. The row is up or down whatever its toggle says: it goes when its corner of the HUD goes, and
// comes back with it.
class MainHUDSlotMenu : public MainHUDPart {
 public:
  void Awake() override;

  void Toggle();
  virtual void ShowMenu(bool active) = 0;
  // Down at once.
  virtual void Hide();
  bool IsActive() const { return isSubMenuActive; }
  bool IsToggleOn() const { return subMenuToggle; }

  // Something flies to the slot, and has arrived. The slot stays up until the last one has.
  void AttachSubMenuFX(SceneObject* slot);
  void DetachSubMenuFX(SceneObject* slot);
  // Over all screens and deaf to touches, or as usual.
  void SetSubMenuFXMode(SceneObject* slot);
  void SetSubMenuNormal(SceneObject* slot);

  engine::Ref<SceneObject> menu;     // the button
  engine::Ref<SceneObject> subMenu;  // a grid of the slots

 protected:
  enum class Order { FirstToLast, LastToFirst };

  // The height of a slot that is up, and its child that is touched.
  MainHUDSlotMenu(float expandY, std::string_view touchedPart) : expandY_(expandY), touchedPart_(touchedPart) {}

  // One after the other. The handler hears of each slot that sets off.
  void RaiseSlots(Order order, const Core::Action<SceneObject*>& onRaise = {});
  void LowerSlots(Order order);
  // Gives each slot its place in the row. One that is on its way, or waits for a reward, keeps its height.
  void LayOutSlots();

  // A single slot has come up for a reward, and the last such one is back.
  virtual void OnSlotPopped() {}
  virtual void OnSlotsReleased() {}

  bool subMenuToggle = false;

 private:
  struct SlotState {
    engine::Ref<SceneObject> slot;
    int tweenID = 0;
    int fxAttaches = 0;
    bool isPopped = false;  // it came up alone, and is not back yet
  };

  SlotState& StateOf(SceneObject* slot);
  // The slots that are shown and wait for no reward.
  std::vector<SceneObject*> FreeSlots(Order order);
  void Raise(SceneObject* slot, float delay);
  void Lower(SceneObject* slot, float seconds, float delay);
  // One that came up for a reward is a slot like the others again.
  void Release(SceneObject* slot);
  bool IsAnySlotPopped() const;

  const float expandY_;
  const std::string_view touchedPart_;
  engine::Curve subMenuTweenCurve;
  bool isSubMenuActive = false;
  std::vector<SlotState> slotStates_;
};
