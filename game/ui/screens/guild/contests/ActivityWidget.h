#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Label;
class PopupList;
}  // namespace engine
namespace IndividualRankingMatch {
class MyRankView;
}

// The contest of the guilds: its rounds, the ranking of the current round, and the rankings of earlier rounds.
class ActivityWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Activity/ActivityWidget";
  // Numbers of the tabs, which are also the names of their objects.
  static constexpr int ActivtyIndex = 1, CurrentIndex = 2, HistoryIndex = 3;
  static constexpr std::size_t maxHistory = 10;

  static void Open(int tab = ActivtyIndex);

  void OnClickTab(engine::SceneObject* tab);
  void OnChangeSpinner();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;

  int currentTab = ActivtyIndex;
  engine::Ref<engine::SceneObject> tabs, views, countdown, history, mask;
  engine::Ref<IndividualRankingMatch::MyRankView> myRank;  // the row of the player's guild

 private:
  using Ranks = std::vector<std::shared_ptr<Kivra::AllianceActivityRank>>;

  void RequestRank() const;
  void WillStart();
  void SetCountdown();
  void TakeRanks();

  void ChangeTab(int index);
  void SetupView();
  void SetActivityList();
  void SetCurrRankList();
  void SetHistory();
  void SetHistoryRankList();
  void ShowRanks(const Ranks& ranks);
  void ShowCountdown() const;
  engine::SceneObject* Page(int tab) const;

  Ranks currRanks;
  engine::DateTime hiddenTime, redisplayTime;
  std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>> historyRanks;
  int historyIdx = -1;
  engine::DateTime CurrentStartTiem, CurrentEndTiem;  // start and end of the current round
  bool isHaveRank = false;                            // whether the player's guild is in the shown ranking
  engine::SubscriptionSet disposables;                // countdowns to the start and the end of the round
};
