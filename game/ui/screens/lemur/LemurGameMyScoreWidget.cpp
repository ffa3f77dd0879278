/*
 * Keeps the player's own panel up to date during a lemur game by copying values from the town's
 * game data into labels. Start() hands the "DRT" child to SetupViewTransform(), and OnSetupView()
 * then looks up the labels and makes the subscriptions. Score, rank and gem counts are read again
 * when a gem effect fires, not when the values change, so the panel can trail the data until then.
 * Subscriptions and the countdown are tied to the widget through EndWith(this).
 */
#include "game/ui/screens/lemur/LemurGameMyScoreWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/design/MiniGame.h"

#include <fmt/format.h>

#include <cmath>

using engine::Label;

static const engine::Declares<LemurGameMyScoreWidget, PopupBaseType1> declaredLemurGameMyScoreWidget(
    "LemurGameMyScoreWidget");

static LemurGameData& GameOnField() { return *DataManager::Instance().Town->LemurGame; }

engine::Vector3 LemurGameMyScoreWidget::GetEffectTargetPosition(std::int32_t gemRefID) const {
  // While viewTransform is not set, the path is looked up from the widget's own object instead.
  engine::SceneObject* view = viewTransform ? viewTransform.Get() : object;
  engine::SceneObject* counter = view->Find(fmt::format("gems/grid/{}/fx", gemRefID));
  return (counter ? counter : object)->Position();
}

void LemurGameMyScoreWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LemurGameMyScoreWidget::OnSetupView() {
  scoreLabel = viewTransform->At<Label>("score/value");
  rankIcon = viewTransform->At<engine::Sprite>("score/crown");
  rankLabel = viewTransform->At<Label>("score/crown/rank");
  // Fills both labels now, so that they need not wait for the first gem effect.
  UpdateScore();
  UpdateRank();
  GameOnField()
      .AnyGemFxFire
      .Subscribe([this] {
        UpdateScore();
        UpdateRank();
      })
      .EndWith(this);
  // The IDs 1 to 4 are also positions in kCounters, so a further gem needs an entry there too.
  for (std::int32_t gemRefID = 1; gemRefID <= 4; gemRefID++) SetupGem(gemRefID);
  SetupTime();
}

void LemurGameMyScoreWidget::SetupGem(std::int32_t gemRefID) {
  using Game = LemurGameData;
  // Pairs each effect stream with its quantity by position: gem 3 uses kCounters[2], which is
  // MyGem3FxFire with MyGem3Qty.
  constexpr struct {
    engine::Stream<> Game::* fire;
    engine::ReactiveValue<std::int32_t> Game::* quantity;
  } kCounters[] = {{&Game::MyGem1FxFire, &Game::MyGem1Qty},
                   {&Game::MyGem2FxFire, &Game::MyGem2Qty},
                   {&Game::MyGem3FxFire, &Game::MyGem3Qty},
                   {&Game::MyGem4FxFire, &Game::MyGem4Qty}};
  engine::SceneObject* counter = viewTransform->At(fmt::format("gems/grid/{}", gemRefID));
  auto* label = counter->At<Label>("qty");
  // Stays "-" until `count` runs for the first time, whatever the quantity is by then.
  label->text = "-";
  // A gem without a design keeps the score and icon set in the scene, but its quantity is still
  // counted.
  if (auto gem = Designs().LemurGem->Item(gemRefID)) {
    counter->At<Label>("score")->text = ToNumberString(gem->HitScore());
    counter->At<engine::TextureWidget>("icon")->texture = ResourceHelper::GetItemIconTextureByName(gem->Name());
  }
  const auto& [fire, quantity] = kCounters[gemRefID - 1];
  // Holds a reference to the quantity and reads it when the effect fires, so the game data must
  // outlive this subscription.
  auto count = [label, counter, &broken = GameOnField().*quantity] {
    label->text = ToNumberString(broken.Value());
    WidgetExtensions::PlayOnce(counter->At<engine::SpriteAnimation>("fx"));
  };
  (GameOnField().*fire).Subscribe(count).EndWith(this);
}

void LemurGameMyScoreWidget::SetupTime() {
  auto* label = viewTransform->At<Label>("time/label");
  auto show = [label](engine::TimeSpan left) {
    // Rounds up to whole seconds: 12.3 seconds left are shown as 13, and zero appears only when
    // the time is over.
    label->text = StringUtil::GetFullTimeSpanString(engine::TimeSpan::FromSeconds(std::ceil(left.TotalSeconds())));
  };
  // Worked out once, so a later change of PlayStartAt does not move the end of this countdown.
  engine::DateTime end = GameOnField().PlayStartAt.Value().AddSeconds(GameOnField().PlayTimeInSec());
  Countdown(end, 0.5, show, [show] { show({}); }).EndWith(this);
  label->text = "";
}

void LemurGameMyScoreWidget::UpdateScore() { scoreLabel->text = ToNumberString(GameOnField().MyScore.Value()); }

void LemurGameMyScoreWidget::UpdateRank() {
  std::int32_t rank = GameOnField().MyRank.Value();
  ShowCrown(*rankIcon, rank);
  rankLabel->text = StringUtil::GetUIString("PondFishing_Rank", ToNumberString(rank));
}
