/*
 * Shows a maker at work to its owner or to a visitor, and handles help from other players: the
 * owner chooses who may help and answers an offer, a visitor makes one. OnUpdateView picks the
 * panels from the town, the helper and the acceptance, then UpdateItemView restarts the countdown
 * and the effects. The routines share timeOver, which ends the blinking, and the countdown closes
 * the view when the work is finished. Toggled choices stay in chosenTarget_ until the view
 * shrinks, and are sent then if they differ from oldTarget.
 */
#include "game/ui/screens/specialty/SpecialtyWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/ScaleTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/manager/HideAfter.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Specialty.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"
#include "schema/wire/Specialty.h"

#include <algorithm>
#include <cmath>

using engine::Label;
using engine::SceneObject;
using engine::TextureWidget;

static const engine::Declares<SpecialtyWidget, PopupBaseType1> declaredSpecialtyWidget(
    "SpecialtyWidget", [](auto& type) {
      type.Operation("OnToggleFriendOnly", &SpecialtyWidget::OnToggleFriendOnly);
      type.Operation("OnToggleGuildOnly", &SpecialtyWidget::OnToggleGuildOnly);
      type.Operation("OnClickAccept", &SpecialtyWidget::OnClickAccept);
      type.Operation("OnClickDeny", &SpecialtyWidget::OnClickDeny);
      type.Operation("OnClickLevelUp", &SpecialtyWidget::OnClickLevelUp);
      type.Operation("OnClickGradeUp", &SpecialtyWidget::OnClickGradeUp);
      type.Operation("OnClickHand", &SpecialtyWidget::OnClickHand);
      type.Operation("OnClickUserIcon", &SpecialtyWidget::OnClickUserIcon);
      type.Operation("OnPressItemSlot", &SpecialtyWidget::OnPressItemSlot);
      type.Operation("OnReleaseItemSlot", &SpecialtyWidget::OnReleaseItemSlot);
      type.Operation("OnDragOutItemSlot", &SpecialtyWidget::OnReleaseItemSlot);
      type.Operation("OnClickClose", &SpecialtyWidget::OnClickClose);
      type.Operation("OnNavigateBack", &SpecialtyWidget::OnClickClose);
    });
static const engine::Declares<HudtipSpecialty, PopupBaseTooltip> declaredHudtipSpecialty("HudtipSpecialty");
static const engine::Declares<SpecialtyRoseWidget, PopupBaseType1> declaredSpecialtyRoseWidget("SpecialtyRoseWidget");

namespace {

// Requests always send 0 as the helper's guild: the servers know it.
constexpr std::int64_t kHandersGuild = 0;

std::string_view WhyNoHand(HanderTarget target) {
  // Without FriendOnly the guild text is given; both flags give the text for friends and guild.
  if (!target.FriendOnly) return "Specialty_Possible_Guild";
  return target.GuildOnly ? "Specialty_Possible_Friend_Guild" : "Specialty_Possible_Friend";
}

}  // namespace

void SpecialtyScreen::Start() { SetupViewTransform(object->At("Child")); }

bool SpecialtyScreen::FindMaker() {
  specialtyData = GetOrNull(DataManager::Instance().SpecialtyMakers, specialtyMakerNo);
  // A maker without a design counts as missing, so after a success the callers may read
  // SpecialtyMakerRef without a test.
  if (specialtyData && !specialtyData->SpecialtyMakerRef) specialtyData = nullptr;
  return specialtyData != nullptr;
}

void SpecialtyWidget::Start() {
  // The base must run first, because it sets up viewTransform, in which the panels are looked up.
  SpecialtyScreen::Start();
  setView = viewTransform->At("Inner/Setting");
  progressView = viewTransform->At("Inner/Progress");
  waitingView = viewTransform->At("Inner/Waiting");
  tipView = viewTransform->At("Inner/Tip");
}

void SpecialtyWidget::OnSetupView() {
  if (!FindMaker()) return;
  auto onUpdate = [this] {
    if (IsExpanded()) OnUpdateView();
  };
  // The first value is skipped, so only later updates redraw the view from here, and only while it
  // is expanded.
  specialtyData->UpdatedAt.Skip(1).Subscribe(onUpdate).EndWith(this);
}

void SpecialtyWidget::OnUpdateView() {
  // The running countdown reads specialtyData, which is nullptr now, so it must not go on.
  if (!FindMaker()) return StopAllRoutines();
  const auto& design = specialtyData->SpecialtyMakerRef;
  viewTransform->At<TWidgetTitle>("Title")->Text = BlueprintExtensions::L10N(design)->ExtName();
  viewTransform->At<Label>("Level/Icon/Label")->text = std::to_string(design->Level());
  // A choice that was not sent yet is kept.
  if (chosenTarget_ == oldTarget) chosenTarget_ = oldTarget = HanderTarget(specialtyData->HanderTargetType);

  bool isOwner = DataManager::Instance().IsInMyTown(), hasHander = specialtyData->HanderId != 0;
  // A helper who is not accepted yet is shown in two ways: the owner gets the waiting panel, a
  // visitor the progress panel with a waiting text.
  bool isAsked = isOwner && hasHander && !specialtyData->HanderAccept;
  object->At("Child/Buttons")->SetActive(isOwner);
  setView->SetActive(isOwner && !hasHander);
  tipView->SetActive(!isOwner && !hasHander);
  waitingView->SetActive(isAsked);
  progressView->SetActive(hasHander && !isAsked);
  isOwner ? ShowOwnersView() : ShowVisitorsView();
  if (isAsked) {
    waitingView->At("Free")->SetActive(true);
    ShowHander(waitingView.Get());
  } else if (hasHander) {
    ShowHander(progressView.Get());
    progressView->At<Label>("Label")->text =
        StringUtil::GetUIString(specialtyData->HanderAccept ? "Specialty_Progress_Hand" : "Specialty_Waiting_Hand");
  }
  UpdateItemView();
}

void SpecialtyWidget::ShowOwnersView() {
  const Kivra::Blueprint::Specialty& design = *specialtyData->SpecialtyMakerRef;
  // One design of the group that is higher in level or grade is enough to show the button for it.
  // Whether the upgrade is possible now is settled by the screen that the button opens.
  bool hasHigherLevel = false, hasHigherGrade = false;
  for (const auto& [id, other] : Designs().Specialty->Records()) {
    if (other->GroupID() != design.GroupID()) continue;
    hasHigherLevel |= other->Level() > design.Level();
    hasHigherGrade |= other->Grade() > design.Grade();
  }
  object->At("Child/Buttons/LevelUp")->SetActive(hasHigherLevel);
  object->At("Child/Buttons/GradeUp")->SetActive(hasHigherGrade);
  object->At<engine::Grid>("Child/Buttons")->Reposition();
  ShowChosenTarget();
}

void SpecialtyWidget::ShowVisitorsView() {
  // Finished work needs no help. Only the owner can collect the product.
  bool isFinished = specialtyData->FinishAt <= ServerNow(), mayHelp = !isFinished && oldTarget.AdmitsPlayer();
  tipView->At<TButtonEnabler>("Hand")->enableButton = mayHelp;
  // The reasons have an order: finished work is named even if the player would not be admitted
  // anyway.
  tipView->At<Label>("Label")->text = StringUtil::GetUIString(mayHelp      ? "Specialty_Tip_Desc"
                                                              : isFinished ? "Specialty_Cannot_Hand"
                                                                           : WhyNoHand(oldTarget));
}

void SpecialtyWidget::ShowChosenTarget() {
  setView->At("Friend/Box/Check")->SetActive(chosenTarget_.FriendOnly);
  setView->At("Guild/Box/Check")->SetActive(chosenTarget_.GuildOnly);
}

void SpecialtyWidget::ShowHander(SceneObject* panel) {
  ShowProfilePicture(panel->At<TextureWidget>("Icon"), specialtyData->HanderId);
}

// ---- The player's choices

void SpecialtyWidget::OnToggleFriendOnly() {
  // Only the local choice changes here; it is sent when the view shrinks, so toggling back and
  // forth sends nothing.
  chosenTarget_.FriendOnly = !chosenTarget_.FriendOnly;
  ShowChosenTarget();
}

void SpecialtyWidget::OnToggleGuildOnly() {
  chosenTarget_.GuildOnly = !chosenTarget_.GuildOnly;
  ShowChosenTarget();
}

void SpecialtyWidget::ConfirmHander(bool accept) {
  if (!IsExpanded() || !specialtyData || !specialtyData->TryLock()) return;
  NetworkHelper::SendSpecialtyMakerHanderConfirm(specialtyMakerNo, specialtyData->SpecialtyMakerRef->ID(),
                                                 specialtyData->HanderId, accept)
      ->Unlock(specialtyData);
}

void SpecialtyWidget::OnClickHand() {
  if (!IsExpanded() || !specialtyData || specialtyData->IsLocked()) return;
  const auto& hands = Me().MyHandInfo;
  // HandCount() may still be 0 although the player can help again: the servers only update it at the next help.
  bool isRested = hands && hands->LastUpdateAt() + BlueprintStorage::Const.HandCoolTime <= ServerNow();
  // If the last update was at least HandCoolTime ago, a count of 0 does not matter. Without hand
  // information the player cannot help and gets the tip, except in the tutorial or while tips are
  // open.
  if (hands && (hands->HandCount() != 0 || isRested)) {
    // The result can be ignored, because the lock was found free above.
    specialtyData->TryLock();
    NetworkHelper::SendSpecialtyMakerHand(specialtyMakerNo, specialtyData->SpecialtyMakerRef->ID(), kHandersGuild)
        ->Unlock(specialtyData);
  } else if (!UIManager::Instance().IsTutorialMode() && !UIManager::Instance().IsActiveHudTips()) {
    OnClickClose();
    WidgetManager::Instance().Show(HudtipSpecialty::kID);
  }
}

void SpecialtyWidget::OpenUpgrade(const char* widgetID) const {
  if (!specialtyData) return;
  // The number is copied into the callback, and FindMaker of the new screen looks the maker up by
  // it.
  UIManager::Instance().ChangeToGUIView<SpecialtyScreen>(
      widgetID, GUIViewOption::Default,
      [number = specialtyMakerNo](SpecialtyScreen& screen) { screen.specialtyMakerNo = number; });
}

void SpecialtyWidget::OnClickUserIcon() {
  if (specialtyData && specialtyData->HanderId != 0)
    WidgetManager::Instance().ShowAvatarInfo(specialtyData->HanderId, false, true);
}

void SpecialtyWidget::OnPressItemSlot(SceneObject* slot) {
  auto product = specialtyData ? specialtyData->SpecialtyMakerRef->Stuff() : nullptr;
  if (product) TItem{TItemType::Stuff, product->ItemRef()}.ShowTooltip(slot, {.tellsStock = true});
}

void SpecialtyWidget::OnReleaseItemSlot() { TItem::HideTooltip(); }

void SpecialtyWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void SpecialtyWidget::OnBeginShrink() {
  // Stops the countdown, which could otherwise end later and close the next screen.
  StopAllRoutines();
  SendChosenTarget();
}

void SpecialtyWidget::SendChosenTarget() {
  // std::exchange takes over the choice and returns the earlier one. If friends were set and the
  // owner adds the guild, the two differ and the bits are sent; a second shrink finds them equal
  // and sends nothing. In another town the exchange does not even run.
  if (DataManager::Instance().IsInMyTown() && std::exchange(oldTarget, chosenTarget_) != chosenTarget_)
    NetworkHelper::SendSpecialtyMakerHanderTarget(specialtyMakerNo, chosenTarget_.Bits());
}

// The ID is set to 0, so that the same tween is not cancelled twice.
void SpecialtyWidget::OnEndShrink() { engine::Tweens::Cancel(std::exchange(lemurTweenID, 0)); }

// ---- The product, and the picture of the work

void SpecialtyWidget::UpdateItemView() {
  // Each redraw comes through here; without the stop, a second countdown and a second set of
  // lights would run beside the first.
  StopAllRoutines();
  SceneObject* panel = viewTransform->At("UpPanel");
  panel->At<TextureWidget>("Item/Icon")->texture = panel->At<TextureWidget>("Item/IconB")->texture =
      ResourceHelper::GetStuffIconTextureById(specialtyData->ProductRef);
  panel->At("Item/Bonus")->SetActive(false);
  panel->At("BonusDesc")->SetActive(false);

  // Must be set before the routines start, because the lights and flames run only while it is
  // false.
  timeOver = specialtyData->FinishAt <= ServerNow();
  if (timeOver) {
    panel->At<Label>("Item/Time/Label")->text = StringUtil::GetUIString("BTN_Complete");
  } else {
    StartRoutine(UpdateTimer());
  }
  MakerEffect();
}

engine::Routine SpecialtyWidget::UpdateTimer() {
  auto* label = viewTransform->At<Label>("UpPanel/Item/Time/Label");
  // The label is renewed about once a second, so the view can close up to a second after the work
  // is finished.
  while (specialtyData->FinishAt > ServerNow()) {
    label->text = StringUtil::GetFullTimeSpanString(specialtyData->FinishAt - ServerNow());
    co_yield engine::WaitForRealSeconds(1);
  }
  timeOver = true;
  OnClickClose();
}

void SpecialtyWidget::MakerEffect() {
  bool isOwner = DataManager::Instance().IsInMyTown();
  viewTransform->At<engine::ScaleTween>("Images/Maker")->SetEnabled(isOwner);
  // The owner sees the effects with or without a helper; a visitor sees them only after a helper
  // has been accepted.
  if (!isOwner && !(specialtyData->HanderId != 0 && specialtyData->HanderAccept)) return;
  StartRoutine(PlayIconEffect());
  StartRoutine(PlayIconSideEffect());
  StartRoutine(PlayDotEffect());
  StartRoutine(PlayBottomEffect());
  PlayMLemurEffect();
}

// Uncovers the picture of the product from the bottom to the top.
engine::Routine SpecialtyWidget::PlayIconEffect() {
  constexpr float kHeight = 128, kStep = 0.03f;
  auto* icon = viewTransform->At<TextureWidget>("UpPanel/Item/Icon");
  // Step 1 shows 0.03 of the picture: a height of 3 and y at -62.08. Step 33 gives 0.99; step 34
  // would give 1.02, which is cut to exactly 1, so the test for equality holds and the routine
  // ends after about 3.3 seconds.
  for (float step = 1;; step++) {
    float part = std::min(step * kStep, 1.0f);
    icon->uvRect = {0, 0, 1, part};
    icon->SetHeight(std::floor(part * kHeight));
    // A smaller picture is moved down by half of what is missing, so its lower edge stays near
    // -64.
    icon->object->SetLocalPosition({0, (part - 1) * kHeight / 2, 0});
    if (part == 1) co_return;
    co_yield engine::WaitForSeconds(0.1f);
  }
}

engine::Routine SpecialtyWidget::PlayIconSideEffect() {
  co_yield engine::WaitForSeconds(0.3f);
  co_yield RunLights("Images/IconSide", "210", 0.3f);
}

engine::Routine SpecialtyWidget::RunLights(const char* path, const char* names, float step) {
  SceneObject* lights = viewTransform->At(path);
  // The loop tests timeOver only between rounds, so the lights end switched off. A round of "210"
  // with 0.3 takes 1.8 seconds. Both texts must outlive the routine, because it keeps only
  // pointers; literals do.
  while (!timeOver) {
    for (bool isOn : {true, false}) {
      for (char name : std::string_view(names)) {
        lights->At(std::string(1, name))->SetActive(isOn);
        co_yield engine::WaitForSeconds(step);
      }
    }
  }
}

engine::Routine SpecialtyWidget::PlayBottomEffect() {
  SceneObject* flames = viewTransform->At("Images/Bottom");
  while (!timeOver) {
    for (bool isOn : {true, false}) {
      // The flames switch together, and one round takes 0.7 seconds.
      for (SceneObject* flame : flames->Children()) flame->SetActive(isOn);
      co_yield engine::WaitForSeconds(0.35f);
    }
  }
}

void SpecialtyWidget::PlayMLemurEffect() {
  // The effects may start again at an update, so the earlier tween is stopped before its ID is
  // overwritten.
  engine::Tweens::Cancel(lemurTweenID);
  lemurTweenID = engine::Tweens::MoveLocalX(viewTransform->At("Images/Lemur"), 240, 0.9f)
                     .Ease(engine::EaseType::easeInOutBack)
                     .Id();
}

// ---- The tip for visitors who cannot help yet

void HudtipSpecialty::Start() { SetupViewTransform(object->At("Child")); }

// HideAfter runs as a routine and takes the tip away without a touch.
void HudtipSpecialty::OnBeginExpand() { StartRoutine(HideAfter(this, 4)); }
