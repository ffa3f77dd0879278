/*
 * Keeps the artifact mixers in DataManager, found by their number, in step with the server.
 * SetArtifactMixer() adds and fills them, and PrepareArtifactMixer() has to run after it, because
 * it installs and subscribes only to mixers that are already there. Later changes are handled in
 * two passes over the same list. The first writes the data, and the second announces help, so
 * observers of HelpedAt find the whole list applied.
 */
#include "game/jobs/production/ArtifactMixerJobs.h"

#include "game/core/GameManager.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/services/TipIconManager.h"
#include "schema/wire/ArtifactMixer.h"

namespace {

void FillMixer(ArtifactMixerData& data, const Kivra::ArtifactMixer& mixer) {
  data.Set(mixer.ArtifactMixerNo(), mixer.TownRef());
  data.SetSlotCount(mixer.SlotCount());
  data.SetMixerState(mixer.State());
  data.SetRewardType(mixer.RewardType());
  data.SetRewardItem(mixer.RewardItem());
  data.SetHelperList(mixer.HelperIdList());
  data.SetFinishAt(mixer.FinishAt());  // set last, because it has observers
}

// Calls `work` with the mixer that this change is about, if it is known, and then tells the mixer's observers.
template <class Change, class Work>
void ChangeMixer(const Change& change, Work work) {
  auto mixer = GetOrNull(DataManager::Instance().ArtifactMixers, change->ArtifactMixerNo());
  if (!mixer) return;
  work(*mixer);
  mixer->UpdatedAt.Touch();
}

void ShowMixerTip(bool isUseful) {
  auto& tips = TipIconManager::Instance();
  isUseful ? tips.Show(TipIconType::ArtifactMixer) : tips.Hide(TipIconType::ArtifactMixer);
}

}  // namespace

void Jobs::SetArtifactMixer(const std::vector<std::shared_ptr<Kivra::ArtifactMixer>>& artifactMixerList) {
  for (const auto& mixer : artifactMixerList) {
    // AddNew() may return null, and then this mixer is not filled.
    if (auto data = TownObjects::AddNew(DataManager::Instance().ArtifactMixers, mixer->ArtifactMixerNo()))
      FillMixer(*data, *mixer);
  }
}

engine::Routine Jobs::PrepareArtifactMixer() {
  DataManager& data = DataManager::Instance();
  for (const auto& [number, mixer] : data.ArtifactMixers) {
    mixer->Install(data.MyAvatarID);
    // In the player's own town, the icon depends on whether a mixer can give a reward. In another
    // town, it depends on whether the player can help.
    mixer->AddTo((data.IsInMyTown() ? mixer->CanReward : mixer->CanHelp).Subscribe(ShowMixerTip));
    // The mixer keeps this subscription itself through AddTo(), so the lambda holds only a plain
    // pointer. An owning one would make the mixer keep itself alive.
    mixer->AddTo(GameManager::TownScenePhase.Subscribe([mixer = mixer.get()](TownScenePhase phase) {
      if (phase == TownScenePhase::Unactivated) mixer->Uninstall();
    }));
  }
  co_return;
}

void Jobs::UpdateArtifactMixerData(const Changes<Kivra::ArtifactMixerChangeBase>& changes) {
  auto& mixers = DataManager::Instance().ArtifactMixers;
  for (const auto& change : changes) {
    // Only one kind is applied for each change, and the earlier branches win. ApplyArtifactMixer()
    // relies on this order.
    if (const auto& add = change->ArtifactMixerChangeAdd()) {
      const auto& added = add->ArtifactMixer();
      if (!added) continue;
      TownObjects::AddNew(mixers, added->ArtifactMixerNo());
      // Looked up again by number, so the mixer is filled whatever AddNew() returned.
      // SetArtifactMixer() fills only what AddNew() returns.
      FillMixer(*GetOrNull(mixers, added->ArtifactMixerNo()), *added);
    } else if (const auto& finish = change->ArtifactMixerChangeFinishNow()) {
      // Capturing by reference works here and below because ChangeMixer() calls the lambda before
      // it returns, or not at all if the mixer is unknown.
      ChangeMixer(finish, [&](ArtifactMixerData& mixer) { mixer.SetFinishAt(finish->FinishAt()); });
    } else if (const auto& help = change->ArtifactMixerChangeHelp()) {
      ChangeMixer(help, [&](ArtifactMixerData& mixer) {
        mixer.SetFinishAt(help->FinishAt());
        mixer.AddHelperID(help->HelperId());
      });
    } else if (const auto& slot = change->ArtifactMixerChangeSlot()) {
      ChangeMixer(slot, [&](ArtifactMixerData& mixer) { mixer.SetSlotCount(slot->SlotCount()); });
    } else if (const auto& state = change->ArtifactMixerChangeState()) {
      ChangeMixer(state, [&](ArtifactMixerData& mixer) {
        mixer.SetRewardType(state->RewardType());
        mixer.SetRewardItem(state->RewardItem());
        mixer.SetMixerState(state->State());
        // Players who have helped with one mix may help with the next.
        if (state->State() == Kivra::ArtifactMixerState::Idle) mixer.SetHelperList({});
        // Set last here too, so that its observers already find the new state and reward.
        mixer.SetFinishAt(state->FinishAt());
      });
    }
  }
}

void Jobs::ApplyArtifactMixer(const Changes<Kivra::ArtifactMixerChangeBase>& changes) {
  for (const auto& change : changes) {
    const auto& help = change->ArtifactMixerChangeHelp();
    // Follows the order of branches in UpdateArtifactMixerData(). A change that also holds an
    // addition or a finish was applied as that and not as help, so no help is announced for it.
    if (!help || change->ArtifactMixerChangeAdd() || change->ArtifactMixerChangeFinishNow()) continue;
    auto mixer = GetOrNull(DataManager::Instance().ArtifactMixers, help->ArtifactMixerNo());
    // HelpedAt is separate from UpdatedAt, so observers can tell help from other changes to the
    // mixer.
    if (mixer) mixer->HelpedAt.Touch();
  }
}

engine::Routine Jobs::ApplyArtifactMixerChanges(Changes<Kivra::ArtifactMixerChangeBase> changes) {
  UpdateArtifactMixerData(changes);
  ApplyArtifactMixer(changes);
  co_return;
}
