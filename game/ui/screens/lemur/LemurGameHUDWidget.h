#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/WidgetBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class ProgressBar;
}

// What all players of the lemur game have scored together, with a mark for each reward on the way. When the game is
// over, the bar fills once more.
class LemurGameHUDWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "LemurGame HUD Widget";

  // Fills the bar from the beginning.
  void Play(std::shared_ptr<Kivra::LemurGameResultInfo> result);

  void Start() override;
  void OnShow() override;
  bool OnHide() override;

  // Of a game that is over when the bar comes up.
  std::shared_ptr<Kivra::LemurGameResultInfo> GameResult;

 private:
  void SetupSteps();
  void PlaceStep(engine::SceneObject& step, const Kivra::Blueprint::LemurScoreReward& reward) const;
  void FollowTotalScore();
  void UpdateTotalScore(std::int32_t score);
  void ShowScore(std::int32_t score, float greyness) const;
  engine::Routine FillScore(std::int32_t total);
  void SlideTo(float height, bool isLeaving);

  engine::Ref<engine::SceneObject> viewTransform;
  engine::Ref<engine::ProgressBar> progress;
  std::vector<std::shared_ptr<Kivra::Blueprint::LemurScoreReward>> rewardRefs;  // from the lowest score on
  std::int32_t maxScore = 0;
  std::vector<engine::Ref<engine::SceneObject>> steps;  // of all rewards but the first
  std::int32_t shownScore_ = 0;
  engine::RoutineHandle filling_;
  int tweenID = 0;
};
