#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class EventTrigger;
class Label;
class TextureWidget;
}  // namespace engine

namespace land {

// The HUD's button for the delivery contest, with the time left in the contest.
class UIIndividualRankingIcon final : public engine::Component {
 public:
  // Shows the button if the player is at home and may compete in a current contest. Otherwise hides it.
  void SetActive();

  void Start() override;
  void OnDestroy() override { StopCountDown(); }

  engine::Ref<engine::EventTrigger> individualRankTrigger;
  engine::Ref<engine::TextureWidget> individualRankTexture;
  engine::Ref<engine::Label> individualRankCountDownLabel;

 private:
  static bool IsEventActive(engine::DateTime start, engine::DateTime hide);
  void UpdateRankingDisplay(const Kivra::IndividualRanking& match);
  void StartCountDown(engine::DateTime start, engine::DateTime end, engine::DateTime hide);
  void StopCountDown() { countDownDisposable.End(); }
  void Tick(engine::DateTime start, engine::DateTime end);
  void ShowIcon(bool isSeen);

  engine::Subscription countDownDisposable;
};

}  // namespace land
