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

// A plot in a small game. It is sown and ripens by itself, and the player taps the ripe corn. Now and then a wild pig
// comes and eats the plants until the player taps the pig. No game uses this plot yet; it would place several and add
// up their scores.
class MinigameFarmSlot final : public engine::Component {
 public:
  using TapHandler = std::function<void(engine::SceneObject* slot)>;

  // Points that the label shows. Score() adds other numbers to `farmScore`.
  static constexpr int SCORE_FRAM = 50, SCORE_WILD_PIG = 20;
  static constexpr int GAUGE_MAX = 12;  // the corn is ripe at this value
  // Change of the plot's gauge in each step, without and with a pig.
  static constexpr int FARM_GAUGE = 1, WILD_PIG_GAUGE = -1;
  static constexpr int COOLTIME_SEED = 4, COOLTIME_SPROUT00 = 10;
  static constexpr int COOLTIME_FARM = 4, COOLTIME_WILD_PIG = 8;
  static constexpr float WILD_PIG_X = -100, SPROUT_Y = 40;

  // Sets the handlers that are called when the player taps the pig or the ripe corn. They should call ClickPigAction()
  // and ClickFarmAction().
  void UpdateDelegateSlot(int slotIndex, const TapHandler& onPig, const TapHandler& onFarm);
  // Both return false if the tap had no effect: a pig keeps the player from harvesting, or there is no pig to chase
  // away.
  bool ClickFarmAction();
  bool ClickPigAction();

  void InitFarmGuage();
  void InitWildPigGauge();
  void SetWildPig(bool comes) { comes ? FadeInWildPig() : FadeOutWildPig(); }
  // Called by the pig's tween when the pig has faded out.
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
  std::array<int, 5> eatTweens_{};  // indexed by FarmState
};
