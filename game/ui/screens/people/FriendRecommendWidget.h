#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class InputField;
class Label;
}  // namespace engine
class TButtonEnabler;
class TWaitPanel;

// Lists players who could become friends: those whom the servers recommend, and those whom the player finds by name or
// number. Also shows the player's own number, to be given to others, and the reward for inviting them.
class FriendRecommendWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Friend Recommend Widget";
  static constexpr int SNS_TAB = 0, RECOMMEND_TAB = 1, SEARCH_TAB = 2;
  static constexpr int MinNickName = 2;
  using List = std::vector<std::shared_ptr<Kivra::FriendRecommendation>>;

  // If `fromHud` is true, closing the screen leads back to the town, else to the list of friends.
  static void Open(bool fromHud, int tab);

  void ActivateTab(int tab);
  void SetRecommendFriends(List list);
  void UpdateRecommendFriends();
  void SetSearchedFriends(std::shared_ptr<Kivra::FriendRecommendation> found);
  void SetSearchedFriendsByNickName(List found);
  void UpdateSearchFriends();
  void UpdateSNSLoginStatus();
  bool FindExistFriend(std::int64_t id) const;

  void OnClickInviteTab() { ActivateTab(SNS_TAB); }
  void OnClickRecommendTab() { ActivateTab(RECOMMEND_TAB); }
  void OnClickSerachTab() { ActivateTab(SEARCH_TAB); }
  void OnChangeInput();
  void OnClickSearchButton();
  void OnClickSearchType() { ShowChoice(true); }
  void SelectSearchType(engine::SceneObject* option);
  void OnCkickEmpty() { ShowChoice(false); }
  void OnAddFriend(engine::SceneObject* row);
  void OnRefreshRecommend();
  void OnclickReward();
  void OnClickCopyID();
  void ShareMessage(const std::string& link);
  void OnCloseRecommend();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override { ActivateTab(currentTab); }
  void OnBeginShrink() override;

  bool IsMainHudeOpen = false;
  std::int32_t currentTab = SNS_TAB;

  engine::Ref<engine::SceneObject> inviteView, recommendView, searchView;
  engine::Ref<engine::SceneObject> recommendSlot;  // original of the rows, which are copies
  engine::Ref<engine::SceneObject> queryFriend;    // search field above both lists
  engine::Ref<engine::SceneObject> rewardBoxView;
  engine::Ref<engine::Label> IdLabel;
  engine::Ref<engine::Grid> recommendGrid, searchGrid;
  engine::Ref<TButtonEnabler> refreshButton, searchButton;
  engine::Ref<engine::InputField> searchInput;
  List recommandList, searchedList;
  int selectSearchType = 1;  // 1 searches by nickname, 2 by number
  bool dropDownState = false;
  bool isRewardCoolTime = false;

 private:
  void ShowChoice(bool isOpen);
  void UpdateSearchType();
  void UpdateFriendCount() const;
  void ShowRows(engine::Grid& grid, const List& list);
  void AskForRecommended();
  void Search(const std::string& text);
  void TakeFound(List found);

  engine::Ref<TWaitPanel> waitPanel_;
  engine::SubscriptionSet coolTime_;
};
