#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <vector>

class UIReuseGrid;
struct MailSlotData;

// Shows the player's mail on two tabs: from the game, and from other players. Expired mail disappears.
class MailBoxWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "MailBox Widget";
  static constexpr int TabSystem = 0, TabFriend = 1;

  static void Open();

  // If `isRemain` is true, the list stays where the player has scrolled it to.
  void UpdateView(bool isRemain);

  void OnClickTab(engine::SceneObject* tab);
  // Takes all gifts of friends for which there is room, but no mail with several rewards.
  void OnClickFriendGiftAll();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> slotGrid;

 private:
  using Rows = std::vector<std::shared_ptr<MailSlotData>>;

  template <class Box>
  void Watch(const Box& box, int tab);
  // Lists the mail of a tab's box, the latest first. Mail that is listed already keeps its row.
  template <class Box>
  void ListMail(const Box& box);
  void ShowTabs();
  void ShowCollectAll();
  bool CanCollectAny() const;
  void PassSecond();
  static void ThrowAwayWhatIsOver();

  Rows rows_;
  int tabIndex = TabSystem;
};
