/*
 * Draws the helpers and the countdown of a working mixer. OnSetupView draws everything once and
 * again after each new help, and each redraw replaces the countdown. The countdown updates the
 * time, the gauge and the price together, and closes the screen when it ends.
 */
#include "game/ui/screens/mixer/ArtifactMixerStateWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/player/Prices.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/net/requests/ArtifactMixerRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Artifact.h"

static const engine::Declares<ArtifactMixerStateWidget, PopupBaseType1> declaredArtifactMixerStateWidget(
    "ArtifactMixerStateWidget", [](auto& type) {
      type.Operation("OnClickFinishNow", &ArtifactMixerStateWidget::OnClickFinishNow);
      type.Operation("OnClickHelperSlot", &ArtifactMixerStateWidget::OnClickHelperSlot);
      type.Operation("OnClickClose", &ArtifactMixerStateWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ArtifactMixerStateWidget::OnClickClose);
    });

void ArtifactMixerStateWidget::OnSetupView() {
  ResetLayout();
  auto onHelp = [this] {
    if (IsExpanded()) ResetLayout();
  };
  // The first value is skipped because the layout has just been drawn.
  if (mixerData) mixerData->HelpedAt.Skip(1).Subscribe(onHelp).EndWith(this);
}

void ArtifactMixerStateWidget::ResetLayout() {
  if (!mixerData) return;
  UpdateTimer();

  const auto& helpers = mixerData->HelperIdList;
  auto* slots = viewTransform->At<engine::Grid>("Helper/Slots");
  viewTransform->At("Helper/Empty")->SetActive(helpers.empty());
  slots->object->SetActive(!helpers.empty());
  // The slots are named "0", "1" and so on, and the loop ends at the first number that has no
  // slot. With 3 helpers, slots 0 to 2 are shown and the rest are hidden.
  for (std::size_t i = 0; engine::SceneObject* slot = slots->object->Find(std::to_string(i)); i++) {
    slot->SetActive(i < helpers.size());
    if (i >= helpers.size()) continue;
    ShowProfilePicture(slot->At<engine::TextureWidget>("Icon"), helpers[i]);
    slot->At<engine::Label>("Star/Label")->text = "";
    slot->At<engine::Label>("UserName")->text = "";
  }
  slots->Reposition();
}

void ArtifactMixerStateWidget::UpdateTimer() {
  // Ends the countdown of the previous layout. Otherwise both would write to the same labels, the
  // old one with an outdated total time.
  disposables.Clear();
  const auto& design = mixerData->ArtifactMixerRef;
  auto helpers = static_cast<int>(mixerData->HelperIdList.size());
  // The full length of the gauge shrinks with each helper. With a process time of 120 minutes, 2
  // helpers and 10 minutes per help it is 100 minutes, so 25 minutes left fill the gauge to 0.75.
  int minutes = design ? design->ProcessTime() - helpers * design->HelpReduceTimeMinute() : 0;
  auto tick = [this, minutes](engine::TimeSpan left) {
    // Keeps a finish time that has already passed from showing as negative time.
    left = std::max(left, engine::TimeSpan());
    viewTransform->At<engine::Label>("Time/Label")->text = StringUtil::GetFullTimeSpanString(left);
    // A total of 0 or less gives a full gauge and avoids a division by zero.
    viewTransform->At<engine::ProgressBar>("Time/Gauge")
        ->SetValue(minutes > 0 ? static_cast<float>(1 - left.TotalMinutes() / minutes) : 1);
    viewTransform->At<engine::Label>("Crystal/Count")->text =
        ToNumberString(DataHelper::CalcCrystalOnSkipArtifactMixer(mixerData->FinishAt.Value()));
  };
  Countdown([this] { return mixerData->FinishAt.Value(); }, 1, tick, [this] { OnClickClose(); }).EndWith(disposables);
}

void ArtifactMixerStateWidget::OnClickFinishNow() {
  if (!IsExpanded()) return;
  if (mixerData && mixerData->TryLock()) {
    // The price falls due at the moment of the click, so it is worked out anew and not taken from
    // the label.
    std::int32_t price = DataHelper::CalcCrystalOnSkipArtifactMixer(mixerData->FinishAt.Value());
    NetworkHelper::SendArtifactMixerItemFinishNow(mixerData->ArtifactMixerNo, price)->Unlock(mixerData);
  }
  OnClickClose();
}

void ArtifactMixerStateWidget::OnClickHelperSlot(engine::SceneObject* slot) {
  // The cast turns a negative number into a very large one, so the check below rejects it as well.
  auto index = static_cast<std::size_t>(GUIUtil::NumberOf(*slot));
  if (mixerData && index < mixerData->HelperIdList.size())
    UIManager::Instance().ShowAvatarInfo(mixerData->HelperIdList[index]);
}
