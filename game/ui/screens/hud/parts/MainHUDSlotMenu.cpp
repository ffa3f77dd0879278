/*
 * Moves a row of slots up and down with one tween per slot, and keeps a state for each slot in
 * slotStates_. A derived ShowMenu() moves the whole row with RaiseSlots() or LowerSlots(), while
 * AttachSubMenuFX() and DetachSubMenuFX() count rewards and raise a single slot of a closed row.
 * Both ways share Raise(), Lower() and Release(). A slot with a reward on its way is left out of
 * the row's movement, and its detach decides by isSubMenuActive whether it stays up or sinks.
 */
#include "game/ui/screens/hud/parts/MainHUDSlotMenu.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"
#include "game/ui/screens/hud/HUDSupport.h"

#include <algorithm>

using engine::SceneObject;

static const engine::Declares<MainHUDSlotMenu> declaredMainHUDSlotMenu("MainHUDSlotMenu", [](auto& type) {
  type.Field("menu", &MainHUDSlotMenu::menu);
  type.Field("subMenu", &MainHUDSlotMenu::subMenu);
});

namespace {

constexpr float SubMenuActiveDuration = 0.3f, SubMenuInactiveDuration = 0.2f;
// Seconds between the starts of two slots. A slot that is as near to its goal as kNearlyThere does not delay the next
// one.
constexpr float kSlotStagger = 0.03f, kNearlyThere = 20;
// Seconds for which a slot stays up after its last reward.
constexpr float kSlotLinger = 0.5f;
constexpr int kSlotFXDepth = 299;

void SetSlotY(SceneObject* slot, float y) {
  slot->SetLocalPosition({slot->LocalPosition().x, y, slot->LocalPosition().z});
}

}  // namespace

void MainHUDSlotMenu::Awake() { subMenuTweenCurve = TAnimationCurve::Load("AnimCurves/PopupExpandSlideV"); }

// Creates the state on first use. The reference holds only until another slot gets its first
// state, because emplace_back() may move the elements of the vector.
MainHUDSlotMenu::SlotState& MainHUDSlotMenu::StateOf(SceneObject* slot) {
  auto found = std::ranges::find_if(slotStates_, [slot](const SlotState& state) { return state.slot == slot; });
  return found != slotStates_.end() ? *found : slotStates_.emplace_back(SlotState{slot});
}

void MainHUDSlotMenu::Toggle() {
  subMenuToggle = !subMenuToggle;
  ShowMenu(subMenuToggle);
  HUDSupport::PlayMenuSound(subMenuToggle);
}

void MainHUDSlotMenu::Hide() {
  // In a closed row nothing is touched, so a slot that rose alone keeps its tween and its height.
  if (!std::exchange(isSubMenuActive, false)) return;
  for (SceneObject* slot : subMenu->Children()) {
    engine::Tweens::Cancel(StateOf(slot).tweenID);
    SetSlotY(slot, 0);
    // The count of rewards is kept, so that the detach calls still to come find it.
    Release(slot);
  }
}

std::vector<SceneObject*> MainHUDSlotMenu::FreeSlots(Order order) {
  std::vector<SceneObject*> slots = subMenu->Children();
  // A slot with a reward on its way is left out, so that LowerSlots() does not pull it down before
  // the reward arrives.
  std::erase_if(slots, [this](SceneObject* slot) { return !slot->IsActiveSelf() || StateOf(slot).fxAttaches > 0; });
  if (order == Order::LastToFirst) std::ranges::reverse(slots);
  return slots;
}

void MainHUDSlotMenu::RaiseSlots(Order order, const Core::Action<SceneObject*>& onRaise) {
  isSubMenuActive = true;
  float delay = 0;
  for (SceneObject* slot : FreeSlots(order)) {
    // A slot that rose alone may still be up or sinking. Raise() cancels the tween that would have
    // released it at its end, so it is released here.
    Release(slot);
    Raise(slot, delay);
    if (onRaise) onRaise(slot);
    // With an expandY_ of 140, a slot at 120 or below adds 0.03 s for the next one, and a slot at
    // 130 adds nothing.
    if (slot->LocalPosition().y <= expandY_ - kNearlyThere) delay += kSlotStagger;
  }
}

void MainHUDSlotMenu::LowerSlots(Order order) {
  isSubMenuActive = false;
  float delay = 0;
  for (SceneObject* slot : FreeSlots(order)) {
    Lower(slot, SubMenuInactiveDuration, delay);
    if (slot->LocalPosition().y >= kNearlyThere) delay += kSlotStagger;
  }
}

void MainHUDSlotMenu::Raise(SceneObject* slot, float delay) {
  int& tweenID = StateOf(slot).tweenID;
  engine::Tweens::Cancel(tweenID);
  tweenID = engine::Tweens::MoveLocalY(slot, expandY_, SubMenuActiveDuration).Delay(delay).Ease(subMenuTweenCurve).Id();
}

void MainHUDSlotMenu::Lower(SceneObject* slot, float seconds, float delay) {
  int& tweenID = StateOf(slot).tweenID;
  engine::Tweens::Cancel(tweenID);
  // Release() waits for the end of the tween, so the slot of a reward keeps its panel depth and
  // disabled touches until it is down.
  tweenID = engine::Tweens::MoveLocalY(slot, 0, seconds)
                .Delay(delay)
                .Ease(engine::EaseType::easeOutQuad)
                .OnComplete([this, slot] { Release(slot); })
                .Id();
}

void MainHUDSlotMenu::LayOutSlots() {
  // Reposition() may overwrite the heights, so they are gathered before it and set again after it.
  std::vector<std::pair<SceneObject*, float>> heights;
  for (SceneObject* slot : subMenu->Children()) {
    const SlotState& state = StateOf(slot);
    bool isBusy = state.fxAttaches > 0 || engine::Tweens::IsRunning(state.tweenID);
    heights.emplace_back(slot, isBusy ? slot->LocalPosition().y : isSubMenuActive ? expandY_ : 0);
  }
  subMenu->GetComponent<engine::Grid>()->Reposition();
  for (auto [slot, y] : heights) SetSlotY(slot, y);
}

void MainHUDSlotMenu::AttachSubMenuFX(SceneObject* slot) {
  if (!slot || slot->Parent() != subMenu.Get()) return;
  SlotState& state = StateOf(slot);
  // Only the first reward raises the slot. The count grows in an open row too, so that the slot
  // stays up if the row closes before the reward arrives.
  if (++state.fxAttaches != 1 || isSubMenuActive) return;
  state.isPopped = true;
  SetSubMenuFXMode(slot);
  Raise(slot, 0);
  OnSlotPopped();
}

void MainHUDSlotMenu::DetachSubMenuFX(SceneObject* slot) {
  // For an object that AttachSubMenuFX() ignored, the count is 0 and the call has no effect.
  if (!slot || StateOf(slot).fxAttaches == 0) return;
  int left = --StateOf(slot).fxAttaches;
  // If the row was opened in the meantime, the slot stays up as a part of it.
  if (isSubMenuActive) {
    Release(slot);
  } else if (left == 0) {
    Lower(slot, SubMenuActiveDuration, kSlotLinger);
  }
}

void MainHUDSlotMenu::Release(SceneObject* slot) {
  // The flag is cleared before SetSubMenuNormal(), which asks IsAnySlotPopped() and would
  // otherwise count this slot too.
  if (!std::exchange(StateOf(slot).isPopped, false)) return;
  SetSubMenuNormal(slot);
  if (!IsAnySlotPopped()) OnSlotsReleased();
}

bool MainHUDSlotMenu::IsAnySlotPopped() const { return std::ranges::any_of(slotStates_, &SlotState::isPopped); }

void MainHUDSlotMenu::SetSubMenuFXMode(SceneObject* slot) {
  subMenu->GetComponent<engine::Panel>()->depth = kSlotFXDepth;
  slot->At<engine::Collider2D>(touchedPart_)->SetEnabled(false);
}

void MainHUDSlotMenu::SetSubMenuNormal(SceneObject* slot) {
  slot->At<engine::Collider2D>(touchedPart_)->SetEnabled(true);
  // The slots share a panel, so its depth is restored after the last slot is back.
  if (IsAnySlotPopped()) return;
  // The depth is taken from a panel above the row, so no earlier value has to be stored.
  subMenu->GetComponent<engine::Panel>()->depth = subMenu->Parent()->GetComponentInParent<engine::Panel>(true)->depth;
}
