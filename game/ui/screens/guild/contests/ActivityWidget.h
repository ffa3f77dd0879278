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

// The contest of the guilds: its rounds, how they stand in the one that runs now, and how they stood in those before.
class ActivityWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Activity/ActivityWidget";
  // The tabs, by whose numbers they are named.
  static constexpr int ActivtyIndex = 1, CurrentIndex = 2, HistoryIndex = 3;
  static constexpr std::size_t maxHistory = 10;

  static void Open(int tab = ActivtyIndex);

  void OnClickTab(engine::SceneObject* tab);
  void OnChangeSpinner();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;

  int currentTab = ActivtyIndex;
  engine::Ref<engine::SceneObject> tabs, views, countdown, history, mask;
  engine::Ref<IndividualRankingMatch::MyRankView> myRank;  // the own guild's row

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
  engine::DateTime CurrentStartTiem, CurrentEndTiem;  // of the round
  bool isHaveRank = false;                            // the own guild is among those that are listed
  engine::SubscriptionSet disposables;                // the times that run out
};
