/*
 * Holds what the mixer's screens share, together with the reward popup and the mark over the
 * mixer. The mixer data has to be set before the reward popup is laid out, or it shows no icon.
 * Confirming sends the collect request under the mixer's lock and closes the popup.
 */
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/net/requests/ArtifactMixerRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/ArtifactMixer.h"
#include "schema/wire/Common.h"

static const engine::Declares<ArtifactMixerRewardWidget, PopupBaseType1> declaredArtifactMixerRewardWidget(
    "ArtifactMixerRewardWidget", [](auto& type) {
      type.Operation("OnClickOk", &ArtifactMixerRewardWidget::OnClickOk);
      type.Operation("OnNavigateBack", &ArtifactMixerRewardWidget::OnClickOk);
    });
static const engine::Declares<ArtifactMixerComplete, WorldMarker> declaredArtifactMixerComplete(
    "ArtifactMixerComplete");

void ArtifactMixerScreen::Start() { SetupViewTransform(object->At("Child")); }

void ArtifactMixerScreen::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void ArtifactMixerRewardWidget::ResetLayout() {
  auto reward = mixerData ? mixerData->RewardItem : nullptr;
  auto& icon = viewTransform->At<engine::TextureWidget>("Reward/Icon")->texture;
  // `icon` refers to the widget's own texture, so this removes the former picture even if there is
  // no reward or its type matches neither case below.
  icon = nullptr;
  if (!reward) return;
  if (mixerData->RewardType == Kivra::ArtifactMixerRewardType::Ticket) {
    icon = ResourceHelper::GetTicketIconTextureById(reward->ItemRef());
  } else if (mixerData->RewardType == Kivra::ArtifactMixerRewardType::Artifact) {
    icon = ResourceHelper::GetFieldDecoIconTextureById(reward->ItemRef());
  }
  viewTransform->At<engine::Label>("Reward/Qtys")->text = ToNumberString(reward->Count());
}

void ArtifactMixerRewardWidget::OnClickOk() {
  if (!IsExpanded()) return;
  // If the lock is already taken, no second request is sent, but the popup still closes.
  if (auto mixer = mixerData; mixer && mixer->TryLock()) {
    NetworkHelper::SendArtifactMixerItemRewardCollect(mixer->ArtifactMixerNo)->Unlock(mixer);
  }
  OnClickClose();
}

bool ArtifactMixerComplete::IsSeen() const {
  // The mark is hidden as long as a GUI view is the current state.
  return WorldMarker::IsSeen() && UIManager::Instance().GetCurrentState() != UIState::GUIView;
}
