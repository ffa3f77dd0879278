/*
 * Plays a list of tweens in turn. Play() collects the usable ones and resets the index, and
 * OnFinished() starts the next. What calls OnFinished() again is either the tween that ends or,
 * with forceDelay, the routine PlayInTurn().
 */
#include "game/ui/framework/views/TSequentialTweenPlayer.h"

#include "engine/scene/Declare.h"
#include "engine/tween/TweenComponent.h"

static const engine::Declares<TSequentialTweenPlayer> declaredTSequentialTweenPlayer(
    "TSequentialTweenPlayer", [](auto& type) {
      type.Field("tweeners", &TSequentialTweenPlayer::tweeners);
      type.Field("startInactive", &TSequentialTweenPlayer::startInactive);
      type.Field("forceDelay", &TSequentialTweenPlayer::forceDelay);
      type.Field("forceDelaySec", &TSequentialTweenPlayer::forceDelaySec);
      type.Operation("Play", &TSequentialTweenPlayer::Play);
      type.Operation("OnFinished", &TSequentialTweenPlayer::OnFinished);
    });

void TSequentialTweenPlayer::Play() {
  // Otherwise an earlier routine would go on stepping through the new list.
  playing_.Stop();
  curTweenIndex = -1;
  activeTweeners.clear();
  for (auto& tween : tweeners) {
    if (!tween || !tween->object->IsActiveSelf()) continue;
    activeTweeners.push_back(tween);
    if (startInactive) tween->object->SetActive(false);
    tween->SetEnabled(false);
    if (forceDelay) continue;
    // Empties the event first, so a repeated Play() doesn't leave OnFinished() registered twice.
    // Other listeners go too.
    tween->onFinished = engine::Event();
    tween->onFinished.Add(this, "OnFinished");
  }
  if (forceDelay && object->IsActive()) {
    playing_ = StartRoutine(PlayInTurn());
  } else {
    OnFinished();
  }
}

bool TSequentialTweenPlayer::HasNext() const { return curTweenIndex + 1 < static_cast<int>(activeTweeners.size()); }

void TSequentialTweenPlayer::OnFinished() {
  if (!HasNext()) return;
  auto& tween = activeTweeners[static_cast<std::size_t>(++curTweenIndex)];
  // Skips a tween destroyed since Play(), as it could not finish and call the next.
  if (!tween) return OnFinished();
  tween->object->SetActive(true);
  tween->ResetToBeginning();
  tween->PlayForward();
}

engine::Routine TSequentialTweenPlayer::PlayInTurn() {
  while (HasNext()) {
    OnFinished();
    co_yield engine::WaitForSeconds(forceDelaySec);
  }
}
