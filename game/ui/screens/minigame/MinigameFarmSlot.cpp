/*
 * Runs one farm plot as a routine that Start() launches and that takes a step about once a second.
 * Each step picks the plant's picture from framGauge, counts wildPigGauge towards the next pig,
 * and then raises or lowers framGauge depending on whether a pig is there. Taps come in through
 * ClickFarmAction() and ClickPigAction(), which change the same gauges between steps. Whether the
 * pig's object is active decides which plant animation runs and whether the corn can be harvested.
 */
#include "game/ui/screens/minigame/MinigameFarmSlot.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/ColorTween.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/ScaleTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/controls/EventTrigger.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using engine::EaseType;
using engine::SceneObject;
using engine::Vector3;
namespace Tweens = engine::Tweens;

static const engine::Declares<MinigameFarmSlot> declaredMinigameFarmSlot("MinigameFarmSlot", [](auto& type) {
  type.Field("scoreLabel", &MinigameFarmSlot::scoreLabel);
  type.Field("wildPig", &MinigameFarmSlot::wildPig);
  type.Field("uiSeed", &MinigameFarmSlot::uiSeed);
  type.Field("uiSprout00", &MinigameFarmSlot::uiSprout00);
  type.Field("uiSprout01", &MinigameFarmSlot::uiSprout01);
  type.Field("uiCorn", &MinigameFarmSlot::uiCorn);
  // Nothing else clears isPigLeaving_, so without this call FadeOutWildPig() would return early
  // from then on and the pig would stay.
  type.Operation("FadeOutWildPigFinish", &MinigameFarmSlot::FadeOutWildPigFinish);
});

namespace {

constexpr std::string_view kHarvestBurst = "Child/Farm/Corn/CornFung", kPigBurst = "Child/PigFung";

template <class Tween>
void PlayFromStart(SceneObject& object) {
  auto* tween = object.GetComponent<Tween>();
  tween->ResetToBeginning();
  tween->PlayForward();
}
template <class Tween>
void SwitchOff(SceneObject& object) {
  object.GetComponent<Tween>()->SetEnabled(false);
}

void SetAlpha(engine::Widget& widget, float alpha) { widget.color = widget.color->WithAlpha(alpha); }

void PlayBurst(SceneObject& burst) {
  burst.SetActive(true);
  burst.GetComponent<engine::SpriteAnimation>()->Play();
}

// Turns the gauge into a stage by lower limits: 0 to 3 is Seed, 4 to 9 Sprout00, 10 and 11
// Sprout01, and 12 Corn. When a pig lowers the gauge, the plant goes back through the same stages.
FarmState StageOf(int gauge) {
  if (gauge >= MinigameFarmSlot::GAUGE_MAX) return FarmState::Corn;
  if (gauge >= MinigameFarmSlot::COOLTIME_SPROUT00) return FarmState::Sprout01;
  return gauge >= MinigameFarmSlot::COOLTIME_SEED ? FarmState::Sprout00 : FarmState::Seed;
}

}  // namespace

void MinigameFarmSlot::Start() {
  isWPClickAble = false;
  farmScore = 0;
  InitFarmGuage();
  InitWildPigGauge();
  StartRoutine(SetFarmAnimation());
}

void MinigameFarmSlot::UpdateDelegateSlot(int slotIndex, const TapHandler& onPig, const TapHandler& onFarm) {
  index = slotIndex;
  for (auto [sprite, handler] : {std::pair(wildPig.Get(), onPig), std::pair(uiCorn.Get(), onFarm)}) {
    engine::Event& onClick = sprite->GetComponent<engine::EventTrigger>()->onClick;
    // Old handlers go first, so that calling this again does not make one tap count twice. The new
    // ones receive the slot's object, not the sprite that was tapped.
    onClick.Clear();
    onClick.Add([this, handler] { handler(object); });
  }
}

void MinigameFarmSlot::InitFarmGuage() {
  currentFarmState = FarmState::Empty;
  randomFarmGauge = engine::RandomRange(1, COOLTIME_FARM);
  framGauge = 0;
}

void MinigameFarmSlot::InitWildPigGauge() {
  randomPigGauge = COOLTIME_WILD_PIG;
  wildPigGauge = 0;
}

bool MinigameFarmSlot::IsPigSeen() const { return wildPig->object->IsActiveSelf(); }

engine::Sprite* MinigameFarmSlot::GetUISprout(FarmState state) const {
  const engine::Ref<engine::Sprite>* sprites[] = {nullptr, &uiSeed, &uiSprout00, &uiSprout01, &uiCorn};
  const auto* sprite = sprites[static_cast<std::size_t>(state)];
  return sprite ? sprite->Get() : nullptr;
}

engine::Routine MinigameFarmSlot::SetFarmAnimation() {
  while (true) {
    if (currentFarmState == FarmState::Empty) co_yield engine::WaitForSeconds(randomFarmGauge);
    SetFarmImage(StageOf(framGauge));
    // The pig is due after eight steps, when wildPigGauge has gone from 0 to 8. By then an
    // undisturbed crop has also reached 8, and the pig takes it to 7 in the step in which it
    // appears, then down by one per step.
    if (wildPigGauge < randomPigGauge) {
      FadeOutWildPig();
      wildPigGauge++;
    } else if (!IsPigSeen()) {
      co_yield engine::WaitForSeconds(1);
      // The corn may have been harvested during the wait, and then no pig comes to the empty plot.
      if (currentFarmState != FarmState::Empty) FadeInWildPig();
    }
    framGauge = std::clamp(framGauge + (IsPigSeen() ? WILD_PIG_GAUGE : FARM_GAUGE), 0, GAUGE_MAX);
    co_yield engine::WaitForSeconds(1);
  }
}

// -- Taps.

bool MinigameFarmSlot::ClickFarmAction() {
  if (IsPigSeen()) return false;
  SceneObject& burst = *object->At(kHarvestBurst);
  burst.GetComponent<engine::ScaleTween>()->ResetToBeginning();
  PlayBurst(burst);
  framGauge = 0;
  Score();
  return true;
}

bool MinigameFarmSlot::ClickPigAction() {
  // Set once the pig has walked in and cleared as soon as it starts to leave, so further taps
  // while it fades are refused.
  if (!isWPClickAble) return false;
  PlayBurst(*object->At(kPigBurst));
  wildPigGauge = 0;
  Score();
  return true;
}

void MinigameFarmSlot::Score() {
  constexpr int kForPig = 5, kForCorn = 15;
  PlayScore();
  if (IsPigSeen()) {
    farmScore += kForPig;
    FadeOutWildPig();
  } else if (currentFarmState == FarmState::Corn) {
    farmScore += kForCorn;
    // Must run before InitFarmGuage(), which sets the state to Empty without touching the picture.
    // SetFarmImage() would then see no change and leave the corn standing.
    SetFarmImage(FarmState::Empty);
    InitFarmGuage();
  } else {
    return;
  }
  InitWildPigGauge();
}

void MinigameFarmSlot::PlayScore() {
  SceneObject* label = scoreLabel->object;
  Tweens::Cancel(scoreTween_);
  SetAlpha(*scoreLabel, 1);
  label->SetActive(true);
  label->SetLocalPosition({});
  scoreLabel->text = fmt::format("+{}", IsPigSeen() ? SCORE_WILD_PIG : SCORE_FRAM);
  scoreTween_ = Tweens::MoveLocalY(label, 50, 1)
                    .OnComplete([label] {
                      label->SetActive(false);
                      label->SetLocalPosition({});
                    })
                    .Id();
}

// -- The plants.

void MinigameFarmSlot::SetFarmImage(FarmState state) {
  if (state == currentFarmState) return;
  FadeOut(currentFarmState);
  FadeIn(state);
  currentFarmState = state;
}

void MinigameFarmSlot::FadeOut(FarmState stage) {
  engine::Sprite* sprite = GetUISprout(stage);
  if (!sprite || !sprite->object->IsActiveSelf()) return;
  SetStageAnimation(stage, false);
  // Stops a fade-in or the seed's pops if they are still running, so that they don't work against
  // the fade-out.
  Tweens::Cancel(sprite->object);
  auto* fade = sprite->GetComponent<engine::AlphaTween>();
  fade->onFinished.Clear();
  fade->onFinished.Add([this, sprite, stage] {
    sprite->object->SetActive(false);
    SetAlpha(*sprite, 1);
    if (stage != FarmState::Corn) return;
    object->At(kHarvestBurst)->SetActive(false);
    sprite->object->SetLocalScale(Vector3::One());
  });
  PlayFromStart<engine::AlphaTween>(*sprite->object);
}

void MinigameFarmSlot::FadeIn(FarmState stage) {
  engine::Sprite* sprite = GetUISprout(stage);
  if (!sprite) return;
  SceneObject* shown = sprite->object;
  // After a pig has eaten, the plot may return to a stage whose picture is still fading out.
  bool isLeaving = sprite->GetComponent<engine::AlphaTween>()->IsEnabled();
  if (shown->IsActiveSelf() && !isLeaving) return;
  // The fade-out has to stop before the plant is shown again, because its finish handler would
  // deactivate it.
  SwitchOff<engine::AlphaTween>(*shown);
  if (stage == FarmState::Corn) SwitchOff<engine::ScaleTween>(*shown);
  SetAlpha(*sprite, 0);
  shown->SetActive(true);
  if (stage != FarmState::Seed) {
    Tweens::Alpha(shown, 1, 1.8f).Ease(EaseType::easeOutExpo);
    return SetStageAnimation(stage, true);
  }
  SwitchOff<engine::PositionTween>(*shown);
  Tweens::Alpha(shown, 1, 1).Ease(EaseType::easeOutExpo);
  // The seed pops out of the soil.
  auto pop = [shown](float scale, float seconds, EaseType ease, float delay) {
    return Tweens::Scale(shown, {scale, scale, scale}, seconds).Ease(ease).Delay(delay);
  };
  // The scale reaches 0.7 at 0.1 s, 1 at 0.2 s, 1.2 at 0.3 s and 1 again at 0.5 s. The stage
  // animation starts after the last of these.
  pop(0.7f, 0.1f, EaseType::easeOutQuad, 0);
  pop(1, 0.1f, EaseType::easeInQuad, 0.1f);
  pop(1.2f, 0.1f, EaseType::easeOutQuad, 0.2f);
  pop(1, 0.2f, EaseType::easeInQuad, 0.3f).OnComplete([this] { SetStageAnimation(FarmState::Seed, true); });
}

void MinigameFarmSlot::SetStageAnimation(FarmState stage, bool plays) {
  engine::Sprite* sprite = GetUISprout(stage);
  if (!sprite || !sprite->object->IsActiveSelf()) return;
  SceneObject& shown = *sprite->object;
  if (IsPigSeen()) return SetEatAnimation(stage, plays);
  if (stage == FarmState::Corn) {
    plays ? PlayFromStart<engine::ScaleTween>(shown) : SwitchOff<engine::ScaleTween>(shown);
  } else {
    if (plays) shown.SetLocalPosition({0, SPROUT_Y, 0});
    shown.GetComponent<engine::PositionTween>()->SetEnabled(plays);
  }
}

// Starts or stops shaking the plant that the pig eats.
void MinigameFarmSlot::SetEatAnimation(FarmState stage, bool plays) {
  engine::Sprite* sprite = GetUISprout(stage);
  if (!sprite || !sprite->object->IsActiveSelf()) return;
  int& tween = eatTweens_[static_cast<std::size_t>(stage)];
  // The shaking has no end of its own, so an earlier tween is cancelled before its number is lost.
  Tweens::Cancel(std::exchange(tween, 0));
  if (!plays) return;
  SceneObject* shaken = sprite->object;
  tween = Tweens::Value(shaken, Vector3(0, SPROUT_Y, 0), Vector3(-5, SPROUT_Y, 0), 0.1f,
                        [shaken](const Vector3& place) { shaken->SetLocalPosition(place); })
              .PingPong()
              .Id();
}

// -- The pig.

void MinigameFarmSlot::FadeInWildPig() {
  if (IsPigSeen()) return;
  SceneObject* pig = wildPig->object;
  SwitchOff<engine::AlphaTween>(*pig);
  SwitchOff<engine::ScaleTween>(*pig);
  SwitchOff<engine::ColorTween>(*pig);
  SetAlpha(*wildPig, 1);
  // Has to come before the pig is activated. From then on SetStageAnimation() turns to the eating
  // animation and would leave the plant's usual tween running.
  SetStageAnimation(currentFarmState, false);
  pig->SetActive(true);
  // The move is relative: from WILD_PIG_X it goes from -100 to -50. FadeOutWildPigFinish() puts
  // the pig back there, otherwise each visit would begin 50 further right.
  Tweens::MoveLocalX(pig, pig->LocalPosition().x + 50, 0.5f).Ease(EaseType::easeInOutBack).OnComplete([this, pig] {
    SetEatAnimation(currentFarmState, true);
    PlayFromStart<engine::ScaleTween>(*pig);
    PlayFromStart<engine::ColorTween>(*pig);
    isWPClickAble = true;
  });
}

void MinigameFarmSlot::FadeOutWildPig() {
  // The routine calls this at each step while wildPigGauge is below 8, so the flag keeps a running
  // fade from starting over.
  if (!IsPigSeen() || std::exchange(isPigLeaving_, true)) return;
  isWPClickAble = false;
  PlayFromStart<engine::AlphaTween>(*wildPig->object);
}

void MinigameFarmSlot::FadeOutWildPigFinish() {
  SceneObject& pig = *wildPig->object;
  isPigLeaving_ = false;
  SetEatAnimation(currentFarmState, false);
  SwitchOff<engine::ScaleTween>(pig);
  SwitchOff<engine::ColorTween>(pig);
  SwitchOff<engine::AlphaTween>(pig);
  pig.SetActive(false);
  pig.SetLocalPosition({WILD_PIG_X, 0, 0});
  pig.SetLocalScale(Vector3::One());
  wildPig->color = engine::Color::White();
  object->At(kPigBurst)->SetActive(false);
  // The pig is inactive by now, so this starts the plant's usual animation rather than the eating
  // one.
  SetStageAnimation(currentFarmState, true);
}
