/*
 * Works out from State, FinishAt and the helper list whether the mixer is busy, done or open to
 * help, and publishes the results as reactive values. Install() ties those values to UpdatedAt and
 * FinishAt, and a timer refreshes them when the end time comes. The setters for the state and the
 * helpers notify nobody, so UpdatedAt has to change after them for CanReward or CanHelp to follow.
 */
#include "game/data/town/production/ArtifactMixerData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Artifact.h"
#include "schema/wire/ArtifactMixer.h"

#include <algorithm>

ArtifactMixerData::ArtifactMixerData() : FinishAt(engine::Clock::LocalNow()), UpdatedAt(engine::Clock::LocalNow()) {}

void ArtifactMixerData::Set(std::int64_t artifactMixerNo, std::int32_t townRefID) {
  ArtifactMixerNo = artifactMixerNo;
  TownRefID = townRefID;
  HelperIdList.clear();
  // There is only one kind of mixer, so the first design is used.
  ArtifactMixerRef = nullptr;
  for (const auto& [id, mixer] : Designs().ArtifactMixer->Records()) {
    // The record with id 0 is not used as a mixer. If no other record exists, ArtifactMixerRef
    // stays nullptr and nobody can help.
    if (id == 0) continue;
    ArtifactMixerRef = mixer;
    return;
  }
}

bool ArtifactMixerData::IsProcessComplete() const {
  // A default DateTime means that no finish time is set, so it must not count as long past. At the
  // exact finish time the process is complete and IsItemProcessing() is already false.
  return State != Kivra::ArtifactMixerState::Idle && FinishAt.Value() != engine::DateTime() &&
         FinishAt.Value() <= ServerNow();
}

bool ArtifactMixerData::IsItemProcessing() const {
  return State != Kivra::ArtifactMixerState::Idle && FinishAt.Value() > ServerNow();
}

bool ArtifactMixerData::CanBeHelpedBy(std::int64_t avatarID) const {
  // With a HelperCount() of 3 and two helpers in the list, a third avatar can help, but neither of
  // the first two can help again.
  return State != Kivra::ArtifactMixerState::Idle && ArtifactMixerRef &&
         std::ssize(HelperIdList) < ArtifactMixerRef->HelperCount() &&
         std::ranges::find(HelperIdList, avatarID) == HelperIdList.end();
}

void ArtifactMixerData::Install(std::int64_t myAvatarID) {
  // Drops the earlier subscriptions first, so that a second Install() does not run each callback
  // twice.
  Uninstall();
  if (DataManager::Instance().IsInMyTown()) {
    AddTo(UpdatedAt.Subscribe([this] { CanReward = IsProcessComplete(); }));
  } else {
    AddTo(UpdatedAt.Subscribe([this, myAvatarID] { CanHelp = CanBeHelpedBy(myAvatarID); }));
  }
  AddTo(FinishAt.Subscribe([this] {
    IsProcessing = IsItemProcessing();
    // A new finish time, for example after help, needs a new timer.
    WaitForEnd();
  }));
}

void ArtifactMixerData::Uninstall() {
  disposables.Clear();
  finishTimer_.End();
}

void ArtifactMixerData::WaitForEnd() {
  // A finish time 5 seconds in the past gives -5, which is raised to 0 so that the timer ends
  // without a wait.
  double seconds = (FinishAt.Value() - ServerNow()).TotalSeconds();
  finishTimer_ = engine::Timer(std::max(seconds, 0.0)).Subscribe([this] {
    IsProcessing = IsItemProcessing();
    CanReward = IsProcessComplete();
    if (IsProcessing.Value()) WaitForEnd();  // the timer uses another clock and may end a little early
  });
}
