#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Template;
}
class TButtonEnabler;
class TWaitPanel;

// The fishing contest of this town, the contests in other towns, and the player's grade as an angler, with a tab for
// each.
class PondFishingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Widget";
  // Numbers of the tabs.
  static constexpr std::int32_t kCurrentContest = 0, kOtherContests = 1, kGrade = 2;

  // UpdatePondFishingInfo() is called when the request for other towns' contests has ended, UpdateRewardInfo() when the
  // servers offer the player a reward.
  void UpdatePondFishingInfo();
  void UpdateRewardInfo();

  void OnClickCurrentContestTab() { ChangeTab(kCurrentContest); }
  void OnClickOthersContestTab();
  void OnClickPondFishingGradeTab() { ChangeTab(kGrade); }
  void OnClickStart();
  void OnClickJoin();
  void OnClickReward();
  void OnClickRandomBox();
  void OnClickSkipCoolTime();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  std::shared_ptr<engine::Template> rankSlotPrefab, contestSlotPrefab;
  engine::Ref<TButtonEnabler> rewardEnabler;
  std::int32_t startTab = kCurrentContest;

 private:
  void ChangeTab(std::int32_t tab);
  void ShowPart(std::string_view path, bool isShown) const;
  void ShowPage(std::string_view shown) const;
  void Write(std::string_view path, std::string text) const;

  void ShowCurrentContest();
  void FollowContest();
  void ShowInfo();
  void ShowOpeningTime(engine::DateTime nextOpenAt);
  void AwaitClose();
  void FollowTokens(bool canJoin);
  void ShowTokens(bool canJoin) const;
  void ShowRanks();
  void ShowReward();

  void ShowOtherContests();
  void FillPaper();

  void ShowGrade();
  void ShowGradeGauge(const Kivra::Blueprint::FishingGrade& grade);

  engine::Ref<TWaitPanel> waitPanel;
  engine::SubscriptionSet timers_;  // countdowns and updates of the shown tab
};
