/*
 * Gives a ranch animal its behaviour in each state. On entry a state puts on the look of the
 * animal's kind and starts a clip, except that plodding animals start none when idle. Idle,
 * walking and running pass the animal between them depending on the way still to go, and the
 * harvest hands back to the animal when its clip is over.
 */
#include "game/world/ranches/LivestockStates.h"

#include "engine/math/Random.h"

static constexpr float kFramesASecond = 30, kSheepRunsFrom = 4;

void LivestockStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool) {
  // The states use their animal as soon as they begin, so they must get it here first.
  if (auto* own = dynamic_cast<LivestockState*>(state.get())) own->Setup(livestock);
}

void LivestockState::Wear(LivestockKind::Look look) {
  if (look.outfit != LivestockKind::kAsItIs) livestock->SetOutfit(look.outfit);
  if (look.eye != LivestockKind::kAsItIs) livestock->SetEye(look.eye);
}

void LivestockState::PlayOutOfStep(const std::string& clip) {
  livestock->ChangeAnimation(clip, false, engine::RandomRange(0.0f, 0.8f));
}

void LivestockStateIdle::Enter() {
  Wear(Kind().idle);
  // A plodding animal keeps its walk clip through the short idle time between two walks.
  if (!Kind().plods) livestock->ChangeAnimation("idle01", false);
}

void LivestockStateIdle::Update() {
  if (livestock->HasWayToGo()) livestock->ChangeState(std::make_shared<LivestockStateWalk>(), false);
}

void LivestockStateWalk::Enter() {
  Wear(Kind().walk);
  length = livestock->ChangeAnimation("walk01", false);
}

void LivestockStateWalk::Update() {
  if (!livestock->HasWayToGo()) return livestock->ChangeState(std::make_shared<LivestockStateIdle>(), false);
  // Above 4 a walking sheep runs, and below 4 a running one walks. At exactly 4 it keeps its pace,
  // so it does not switch back and forth.
  if (Kind().runs && livestock->DistanceToStop() > kSheepRunsFrom) {
    return livestock->ChangeState(std::make_shared<LivestockStateRun>(), false);
  }
  float frame = StateTime() * kFramesASecond;
  // At 30 frames a second, a plodding animal stands still from about 0.77 to 2 seconds into the
  // clip.
  if (!Kind().plods || frame <= StandFrameBegin || frame > StandFrameEnd) livestock->Move(livestock->WalkSpeed());
  // Starts the count again with each round of the clip. Otherwise the frame would stay above 60
  // and the animal would slide along while its clip shows it standing.
  if (Kind().plods && StateTime() >= length) ResetTime();
}

void LivestockStateRun::Enter() {
  Wear(Kind().walk);
  livestock->ChangeAnimation("run01", false);
}

void LivestockStateRun::Update() {
  if (!livestock->HasWayToGo()) return livestock->ChangeState(std::make_shared<LivestockStateIdle>(), false);
  if (livestock->DistanceToStop() < kSheepRunsFrom) {
    return livestock->ChangeState(std::make_shared<LivestockStateWalk>(), false);
  }
  livestock->Move(livestock->RunSpeed());
}

void LivestockStateHungry::Enter() {
  Wear(Kind().hungry);
  PlayOutOfStep("hungry01");
}

void LivestockStateProduced::Enter() {
  Wear(Kind().produced);
  PlayOutOfStep("produce01");
}

void LivestockStateHarvest::Enter() {
  Wear(Kind().harvest);
  length = livestock->ChangeAnimation("complete01", false) + (Kind().plods ? AnimalHolder::crossFadeTime : 0);
}

void LivestockStateHarvest::Update() {
  constexpr int kOpenEye = 0, kShutEye = 2;
  float frame = StateTime() * kFramesASecond;
  // The eyes are shut from about 0.47 seconds until 1 second, and open after that.
  if (Kind().blinksAtHarvest && frame > EyeFrame0) {
    int eye = frame > EyeFrame1 ? kOpenEye : kShutEye;
    if (livestock->GetEye() != eye) livestock->SetEye(eye);
  }
  // Forced, because a plodding animal ignores other updates during its harvest.
  if (StateTime() >= length) livestock->UpdateState(true);
}
