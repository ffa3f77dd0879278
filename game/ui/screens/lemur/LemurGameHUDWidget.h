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

// A bar with the total score of all players of the lemur game, and a mark for each reward. When the game is over, the
// bar fills once more from the beginning.
class LemurGameHUDWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "LemurGame HUD Widget";

  // Fills the bar from 0 to the total score of `result`.
  void Play(std::shared_ptr<Kivra::LemurGameResultInfo> result);

  void Start() override;
  void OnShow() override;
  bool OnHide() override;

  // The result of a finished game, set before Start(). nullptr shows the score of the running game.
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
  std::vector<std::shared_ptr<Kivra::Blueprint::LemurScoreReward>> rewardRefs;  // by score, the lowest first
  std::int32_t maxScore = 0;
  std::vector<engine::Ref<engine::SceneObject>> steps;  // marks of all rewards but the first
  std::int32_t shownScore_ = 0;
  engine::RoutineHandle filling_;
  int tweenID = 0;
};
