/*
 * Lists the player's ended rankings as rows built from shared records. Open hands over the
 * records, OnSetupView builds the rows and subscribes to RewardCollected, and each such message
 * updates the matching record before ResetLayout builds all rows again. The rows only mirror the
 * records, so a change has to reach the record first.
 */
#include "game/ui/screens/ranking/results/RankingResultWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ranking/results/RankingResultSlot.h"
#include "schema/wire/Ranking.h"

#include <fmt/format.h>

using engine::SceneObject;

static const engine::Declares<RankingResultWidget, PopupBaseType1> declaredRankingResultWidget(
    "RankingResultWidget", [](auto& type) {
      type.Field("resultSlot", &RankingResultWidget::resultSlot);
      type.Field("uiGrid", &RankingResultWidget::uiGrid);
      type.Field("scrollView", &RankingResultWidget::scrollView);
      type.Operation("OnClickClose", &RankingResultWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RankingResultWidget::OnClickClose);
    });

void RankingResultWidget::Open(const Results& results) {
  // Only stores the records, for a screen whose OnSetupView has yet to build the rows. A screen
  // that has passed that step needs `refill`, which builds them again itself.
  auto fill = [&results](RankingResultWidget* screen) { screen->lastRankingResult_ = results; };
  auto refill = [&](RankingResultWidget* screen) {
    fill(screen);
    screen->ResetLayout();
  };
  WidgetManager::Instance().TryWith<RankingResultWidget>(refill, fill);
}

void RankingResultWidget::SetRankingResultState(const Results& results,
                                                const Kivra::RankingChangeRewardCollectState& change) {
  for (const auto& result : results) {
    // Category and turn name a ranking together. A record that matches in only one of them keeps
    // its state.
    bool isMeant = result->TurnId() == change.TurnId() && result->Category() == change.Category();
    if (isMeant) result->SetRewardCollectState(change.RewardCollectState());
  }
}

void RankingResultWidget::Start() { SetupViewTransform(object->At("Child")); }

void RankingResultWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  auto note = [this](const std::shared_ptr<Kivra::RankingChangeRewardCollectState>& change) {
    SetRankingResultState(lastRankingResult_, *change);
    ResetLayout();
  };
  // The subscription ends with the screen, because `note` uses `this`.
  DataManager::Instance().Ranking->RewardCollected.Subscribe(note).EndWith(this);
  ResetLayout();
}

void RankingResultWidget::ResetLayout() const {
  TransformExtensions::RemoveChildren(uiGrid->object);
  for (int place = 0; const auto& result : lastRankingResult_) {
    // Counted before the test for a reward, so the name tells the place in the list: if the second
    // of three records has no reward, the rows are "00" and "02". The leading zero keeps "02"
    // before "10" when names are compared as text.
    std::string name = fmt::format("{:02}", place++);
    if (!result->RankingReward()) continue;
    SceneObject* row = SceneObject::Instantiate(resultSlot->Root(), uiGrid->object);
    row->SetName(name);
    row->GetComponent<RankingResultSlot>()->UpdateView(result);
  }
  uiGrid->Reposition();
  scrollView->InvalidateBounds();
}
