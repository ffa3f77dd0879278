#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <array>
#include <cstdint>
#include <functional>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

enum class FarmState : std::int32_t { Empty = 0, Seed = 1, Sprout00 = 2, Sprout01 = 3, Corn = 4 };

// A plot of a small game of taps. It is sown and ripens by itself, and is there to be tapped when its corn is ripe. Now
// and then a wild pig comes and eats it back down, until that is tapped, too. A game would
// place several of them and add up what they score; none does so far.
class MinigameFarmSlot final : public engine::Component {
 public:
  using TapHandler = std::function<void(engine::SceneObject* slot)>;

  static constexpr int SCORE_FRAM = 50, SCORE_WILD_PIG = 20;  // as the label says
  static constexpr int GAUGE_MAX = 12;                        // ripe
  static constexpr int FARM_GAUGE = 1, WILD_PIG_GAUGE = -1;   // how it grows, and what a pig eats
  static constexpr int COOLTIME_SEED = 4, COOLTIME_SPROUT00 = 10;
  static constexpr int COOLTIME_FARM = 4, COOLTIME_WILD_PIG = 8;
  static constexpr float WILD_PIG_X = -100, SPROUT_Y = 40;

  // Who is told of taps on the pig and on the ripe corn, and answers with the actions below.
  void UpdateDelegateSlot(int slotIndex, const TapHandler& onPig, const TapHandler& onFarm);
  // Whether there was something to harvest, or to chase away.
  bool ClickFarmAction();
  bool ClickPigAction();

  void InitFarmGuage();
  void InitWildPigGauge();
  void SetWildPig(bool comes) { comes ? FadeInWildPig() : FadeOutWildPig(); }
  // Its tween calls this when the pig has faded away.
  void FadeOutWildPigFinish();
  engine::Sprite* GetUISprout(FarmState state) const;

  void Start() override;

  engine::Ref<engine::Label> scoreLabel;
  engine::Ref<engine::Sprite> wildPig, uiSeed, uiSprout00, uiSprout01, uiCorn;
  FarmState currentFarmState = FarmState::Empty;
  int farmScore = 0;
  int index = 0;

 private:
  engine::Routine SetFarmAnimation();
  bool IsPigSeen() const;
  void Score();
  void PlayScore();
  void SetFarmImage(FarmState state);
  void FadeOut(FarmState stage);
  void FadeIn(FarmState stage);
  void SetStageAnimation(FarmState stage, bool plays);
  void SetEatAnimation(FarmState stage, bool plays);
  void FadeInWildPig();
  void FadeOutWildPig();

  int framGauge = 0, wildPigGauge = 0;
  int randomPigGauge = COOLTIME_WILD_PIG, randomFarmGauge = 1;
  bool isWPClickAble = false;
  bool isPigLeaving_ = false;
  int scoreTween_ = 0;
  std::array<int, 5> eatTweens_{};  // by stage
};
