#pragma once

#include "engine/math/Curve.h"
#include "game/foundation/Action.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <vector>

// A row of slots that waits below the edge of the screen and rises when its button is tapped. A single slot also rises
// while rewards fly to it. The row also leaves and returns with its corner of the HUD, without a change of
// IsToggleOn().
class MainHUDSlotMenu : public MainHUDPart {
 public:
  void Awake() override;

  void Toggle();
  virtual void ShowMenu(bool active) = 0;
  // Closes the row at once, without an animation.
  virtual void Hide();
  bool IsActive() const { return isSubMenuActive; }
  bool IsToggleOn() const { return subMenuToggle; }

  // Call these when a reward starts to fly to the slot, and when it has arrived. The slot stays up until the last
  // reward has arrived.
  void AttachSubMenuFX(SceneObject* slot);
  void DetachSubMenuFX(SceneObject* slot);
  // SetSubMenuFXMode() puts the slot over all screens and disables its touches. SetSubMenuNormal() undoes that.
  void SetSubMenuFXMode(SceneObject* slot);
  void SetSubMenuNormal(SceneObject* slot);

  engine::Ref<SceneObject> menu;     // the button that opens the row
  engine::Ref<SceneObject> subMenu;  // a grid of the slots

 protected:
  enum class Order { FirstToLast, LastToFirst };

  // `expandY` is the height of a raised slot, `touchedPart` its child that is touched.
  MainHUDSlotMenu(float expandY, std::string_view touchedPart) : expandY_(expandY), touchedPart_(touchedPart) {}

  // The slots move one after the other. `onRaise` is called for each slot that rises.
  void RaiseSlots(Order order, const Core::Action<SceneObject*>& onRaise = {});
  void LowerSlots(Order order);
  // Gives each slot its place in the row. A slot that is moving, or waits for a reward, keeps its height.
  void LayOutSlots();

  // OnSlotPopped() is called when a single slot rises for a reward, OnSlotsReleased() when the last such slot is back.
  virtual void OnSlotPopped() {}
  virtual void OnSlotsReleased() {}

  bool subMenuToggle = false;

 private:
  struct SlotState {
    engine::Ref<SceneObject> slot;
    int tweenID = 0;
    int fxAttaches = 0;
    bool isPopped = false;  // whether the slot rose alone and is not back yet
  };

  SlotState& StateOf(SceneObject* slot);
  // Returns the visible slots that do not wait for a reward.
  std::vector<SceneObject*> FreeSlots(Order order);
  void Raise(SceneObject* slot, float delay);
  void Lower(SceneObject* slot, float seconds, float delay);
  // Makes a slot that rose for a reward a normal one again.
  void Release(SceneObject* slot);
  bool IsAnySlotPopped() const;

  const float expandY_;
  const std::string_view touchedPart_;
  engine::Curve subMenuTweenCurve;
  bool isSubMenuActive = false;
  std::vector<SlotState> slotStates_;
};
