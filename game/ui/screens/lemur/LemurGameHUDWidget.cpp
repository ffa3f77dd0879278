/*
 * Shows the lemur game's total score on a bar with a mark for each reward after the lowest.
 * SetupSteps runs first, since the bar and the marks depend on the sorted rewards and the highest
 * score. The bar then either follows the score of the running game or, once Play has received a
 * result, fills up to the final total. It slides in when shown and out when hidden.
 */
#include "game/ui/screens/lemur/LemurGameHUDWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/text/NumberExtensions.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"

#include <algorithm>

using engine::Label;

static const engine::Declares<LemurGameHUDWidget, WidgetBase> declaredLemurGameHUDWidget("LemurGameHUDWidget");

static constexpr float kHiddenHeight = 100;

void LemurGameHUDWidget::Start() {
  viewTransform = object->At("DRT");
  viewTransform->SetLocalPosition({0, kHiddenHeight, 0});
  progress = viewTransform->At<engine::ProgressBar>("progress");
  SetupSteps();
  // A result that came before Start was stored by Play and is played now, when the bar and its
  // marks exist.
  GameResult ? Play(GameResult) : FollowTotalScore();
  // Hides the bar when the player leaves the land, even if the game's result has not come yet.
  GameManager::TownScenePhase
      .Subscribe([this](TownScenePhase phase) {
        if (phase == TownScenePhase::Unactivated) Hide();
      })
      .EndWith(this);
}

void LemurGameHUDWidget::SetupSteps() {
  for (const auto& [id, reward] : Designs().LemurScoreReward->Records()) rewardRefs.push_back(reward);
  std::ranges::stable_sort(rewardRefs, {}, [](const auto& reward) { return reward->Score(); });
  maxScore = rewardRefs.empty() ? 0 : rewardRefs.back()->Score();

  engine::SceneObject* marks = progress->object->At("steps");
  engine::SceneObject* first = marks->At("1");
  // The lowest reward gets no mark, so with scores 0, 50 and 100 there are marks for 50 and 100.
  // The mark in the scene serves as the first one and as the model for the others.
  first->SetActive(rewardRefs.size() > 1);
  for (std::size_t i = 1; i < rewardRefs.size(); i++) {
    engine::SceneObject* step = i == 1 ? first : engine::SceneObject::Instantiate(*first, marks);
    step->SetName(std::to_string(i));
    PlaceStep(*step, *rewardRefs[i]);
    steps.emplace_back(step);
  }
}

void LemurGameHUDWidget::PlaceStep(engine::SceneObject& step, const Kivra::Blueprint::LemurScoreReward& reward) const {
  const auto& bar = dynamic_cast<const engine::Sprite&>(*progress->foreground);
  const auto* picture = bar.Entry();
  float borders = picture ? picture->left + picture->right : 0;
  float part = maxScore > 0 ? static_cast<float>(reward.Score()) / static_cast<float>(maxScore) : 0;
  // Places the mark in the part of the bar between its borders. With a width of 200, borders of 10
  // in total and half the highest score, x is (200 - 10 - 2) * 0.5 + 10 = 104.
  step.SetLocalPosition({(bar.Size().x - borders - 2) * part + borders, 0, 0});
  step.At<Label>("label")->text = ToNumberString(reward.Score());
  const auto& ticket = reward.Ticket();
  step.At("ticket")->SetActive(ticket != nullptr);
  if (ticket) {
    step.At<engine::TextureWidget>("ticket")->texture = ResourceHelper::GetTicketIconTextureById(ticket->ItemRef());
    step.At<Label>("ticket/qty")->text = ToNumberString(ticket->Count());
  }
  step.At("ticket/checked")->SetActive(false);
}

// Updates the score when a gem has flown to it, and not already when the servers report the hit.
void LemurGameHUDWidget::FollowTotalScore() {
  auto game = DataManager::Instance().Town->LemurGame;
  UpdateTotalScore(game->TotalScore.Value());
  // Captures a plain pointer, so that a subscription to the game's own event does not own the
  // game.
  auto onGem = [this, game = game.get()] {
    // Several gems can arrive after a single change of the score. The effect plays for the first
    // of them.
    if (shownScore_ == game->TotalScore.Value()) return;
    UpdateTotalScore(game->TotalScore.Value());
    WidgetExtensions::PlayOnce(viewTransform->At<engine::SpriteAnimation>("score/fx"));
  };
  game->AnyGemFxFire.Subscribe(onGem).EndWith(this);
}

void LemurGameHUDWidget::UpdateTotalScore(std::int32_t score) {
  shownScore_ = score;
  // A score above the highest reward leaves the bar full, while the label still shows the real
  // number. Without rewards the bar stays empty.
  progress->SetValue(maxScore > 0 ? std::clamp(static_cast<float>(score) / static_cast<float>(maxScore), 0.f, 1.f) : 0);
  ShowScore(score, 0.3f);
}

void LemurGameHUDWidget::ShowScore(std::int32_t score, float greyness) const {
  viewTransform->At<Label>("score/label")->text = ToNumberString(score);
  for (std::size_t i = 0; i < steps.size(); i++) {
    // The mark at index i belongs to reward i + 1, because the lowest reward has no mark.
    bool isReached = score >= rewardRefs[i + 1]->Score();
    steps[i]->At<Label>("ticket/qty")->color = isReached ? engine::Color(1, 1, 0) : engine::Color::White();
    auto* ticket = steps[i]->At<engine::TextureWidget>("ticket");
    isReached ? WidgetExtensions::SetColoredShader(ticket) : WidgetExtensions::SetGrayscaledShader(ticket, greyness);
  }
}

void LemurGameHUDWidget::Play(std::shared_ptr<Kivra::LemurGameResultInfo> result) {
  GameResult = std::move(result);
  if (!progress) return;  // Start() plays the result
  UpdateTotalScore(0);
  // Two fillings at once would both write to the bar, so an earlier one stops before the new one
  // starts.
  StopRoutine(filling_);
  filling_ = StartRoutine(FillScore(GameResult->TotalScore()));
}

engine::Routine LemurGameHUDWidget::FillScore(std::int32_t total) {
  constexpr float kSecondsForAll = 3;
  float target = maxScore > 0 ? std::clamp(static_cast<float>(total) / static_cast<float>(maxScore), 0.f, 1.f) : 0;
  std::int32_t shown = 0;
  // A full bar takes 3 seconds and a half-full one 1.5. With a target of 0 the loop does not run,
  // so the division by the target is never reached.
  for (float rate = 0; rate < target; rate += engine::Clock::DeltaTime() / kSecondsForAll) {
    progress->SetValue(rate);
    // The number grows with the bar, so that a mark lights up when the bar passes it.
    auto score = static_cast<std::int32_t>(rate / target * static_cast<float>(total));
    // Frames in which the whole number stays the same skip the update of the labels and marks.
    if (std::exchange(shown, score) != score) ShowScore(score, 0.5f);
    co_yield nullptr;
  }
  // The loop ends without showing the exact target, so the final values are set here.
  UpdateTotalScore(total);
}

void LemurGameHUDWidget::OnShow() { SlideTo(-kHiddenHeight, false); }

bool LemurGameHUDWidget::OnHide() {
  WidgetBase::OnHide();
  SlideTo(kHiddenHeight, true);
  // The hiding is not finished yet: ForceHide completes it when the slide has ended.
  return false;
}

void LemurGameHUDWidget::SlideTo(float height, bool isLeaving) {
  // Stops a slide that is still running, so that showing the bar during its way out does not leave
  // two tweens moving it in opposite directions.
  engine::Tweens::Cancel(tweenID);
  tweenID = engine::Tweens::MoveLocalY(viewTransform.Get(), height, 0.3f)
                .Ease(isLeaving ? engine::EaseType::easeInCubic : engine::EaseType::easeOutCubic)
                .OnComplete([this, isLeaving] {
                  tweenID = 0;
                  if (isLeaving) ForceHide();
                })
                .Id();
}
