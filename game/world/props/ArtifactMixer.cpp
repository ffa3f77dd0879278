/*
 * Mirrors the state of a mixer's data in the prop's widgets and animation. OnTownLoaded() finds
 * the data for the shown town and subscribes to it: owners get the completion sign, visitors the
 * call for help, and both see the animation. The subscriptions end with `whileInTown_`, and
 * OnDisable() removes the two objects.
 */
#include "game/world/props/ArtifactMixer.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/services/TipIconManager.h"

static const engine::Declares<ArtifactMixer> declaredArtifactMixer("ArtifactMixer");

std::shared_ptr<ArtifactMixerData> ArtifactMixer::FindData() {
  const DataManager& data = DataManager::Instance();
  for (const auto& [number, mixer] : data.ArtifactMixers) {
    if (data.Town && mixer->TownRefID == data.Town->TownRefID) return mixer;
  }
  return nullptr;
}

void ArtifactMixer::OnStart() {
  // If the node or its animation is missing, `anim_` stays empty and OnTownLoaded() does not
  // subscribe to IsProcessing. UpdateAnimation() relies on that and does not check.
  if (engine::SceneObject* skeleton = object->Find("DRT/SKEL")) anim_ = skeleton->GetComponent<engine::Animation>();
}

void ArtifactMixer::OnTownLoaded() {
  // Cleared before the search, so that nothing from an earlier load remains if this town has no
  // mixer.
  Discard(completeWidget);
  Discard(canHelp);
  auto mixerData = FindData();
  if (!mixerData) return;
  if (IsInMyTown()) {
    mixerData->CanReward.Subscribe([this](bool can) { UpdateCompleteItem(can); }).EndWith(whileInTown_);
  } else {
    mixerData->CanHelp.Subscribe([this](bool can) { UpdateHelpState(can); }).EndWith(whileInTown_);
  }
  if (anim_) mixerData->IsProcessing.Subscribe([this](bool is) { UpdateAnimation(is); }).EndWith(whileInTown_);
}

void ArtifactMixer::OnDisable() {
  FixedProp::OnDisable();
  Discard(completeWidget);
  Discard(canHelp);
}

void ArtifactMixer::UpdateCompleteItem(bool canReward) {
  Discard(completeWidget);
  if (canReward) ShowFollowWidget(completeWidget, "ArtifactMixer Complete", std::nullopt);
}

void ArtifactMixer::UpdateHelpState(bool isHelpWanted) {
  Discard(canHelp);
  if (!isHelpWanted) return TipIconManager::Instance().Hide(TipIconType::ArtifactMixer);
  TipIconManager::Instance().Show(TipIconType::ArtifactMixer);
  canHelp = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FieldDeco_BoxCell_SocialClick01", object);
  if (canHelp) canHelp->SetPosition(object->Position() + engine::Vector3(0, 5, 0));
}

void ArtifactMixer::UpdateAnimation(bool isProcessing) {
  // A transition still waiting would otherwise start its old loop over the new state.
  animChange_.Stop();
  // A mixer already in its working loop does not go through "start" again.
  if (isProcessing && anim_->IsPlaying("produce")) return;
  animChange_ = StartRoutine(isProcessing ? ChangeAnim("start", "produce") : ChangeAnim("end", "idle01"));
}

engine::Routine ArtifactMixer::ChangeAnim(const char* transition, const char* loop) {
  anim_->Stop();
  // Waits for the length of the transition before the loop begins. If the clip is missing, the
  // wait is 0 seconds. The names are held as pointers across the wait, which suits the string
  // literals passed in.
  co_yield engine::WaitForSeconds(PlayAnim(transition));
  anim_->Stop();
  PlayAnim(loop);
}

float ArtifactMixer::PlayAnim(const char* clip) {
  engine::AnimationState* state = anim_->State(clip);
  if (!state) return 0;
  anim_->Play(clip);
  return state->Length();
}
