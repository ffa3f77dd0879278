#include "game/jobs/production/ArtifactMixerJobs.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/services/TipIconManager.h"
#include "schema/wire/ArtifactMixer.h"

void Jobs::SetArtifactMixer(const std::vector<std::shared_ptr<Kivra::ArtifactMixer>>& artifactMixerList) {
  for (const auto& mixer : artifactMixerList) {
    auto data = TownObjects::AddNew(DataManager::Instance().ArtifactMixers, mixer->ArtifactMixerNo());
    if (!data) continue;
    data->Set(mixer->ArtifactMixerNo(), mixer->TownRef());
    data->SetSlotCount(mixer->SlotCount());
    data->SetMixerState(mixer->State());
    data->SetFinishAt(mixer->FinishAt());
    data->SetRewardType(mixer->RewardType());
    data->SetRewardItem(mixer->RewardItem());
    data->SetHelperList(mixer->HelperIdList());
  }
}

static void ShowTip(bool isUseful) {
  auto& tips = TipIconManager::Instance();
  isUseful ? tips.Show(TipIconType::ArtifactMixer) : tips.Hide(TipIconType::ArtifactMixer);
}

engine::Routine Jobs::PrepareArtifactMixer() {
  DataManager& data = DataManager::Instance();
  for (const auto& [number, mixer] : data.ArtifactMixers) {
    mixer->Install(data.MyAvatarID);
    mixer->AddTo((data.IsInMyTown() ? mixer->CanReward : mixer->CanHelp).Subscribe(ShowTip));
    mixer->AddTo(GameManager::TownScenePhase.Subscribe([mixer = mixer.get()](TownScenePhase phase) {
      if (phase == TownScenePhase::Unactivated) mixer->Uninstall();
    }));
  }
  co_return;
}

engine::Routine Jobs::ApplyArtifactMixerChanges(std::vector<std::shared_ptr<Kivra::ArtifactMixerChangeBase>>) {
  engine::Pending("Jobs.ApplyArtifactMixerChanges");
  co_return;
}
