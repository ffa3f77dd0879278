/*
 * Shows the mail of the game and of friends on two tabs and can collect all friends' gifts at
 * once. Both boxes are watched while the view is open. A change in the box on the chosen tab
 * rebuilds rows_, then the tabs, the button and the grid; a change in the other box updates just
 * the tabs. A timer renews the times each second and removes expired mail, which comes back
 * through the same path as a change of the box.
 */
#include "game/ui/screens/post/MailBoxWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/MailboxRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/screens/post/MailBoxSlot.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "game/ui/screens/post/PostRewards.h"
#include "schema/design/Mail.h"
#include "schema/wire/Common.h"
#include "schema/wire/Mail.h"

#include <algorithm>
#include <limits>
#include <string>
#include <utility>

static const engine::Declares<MailBoxWidget, PopupBaseType1> declaredMailBoxWidget("MailBoxWidget", [](auto& type) {
  type.Field("slotGrid", &MailBoxWidget::slotGrid);
  type.Operation("OnClickTab", &MailBoxWidget::OnClickTab);
  type.Operation("OnClickFriendGiftAll", &MailBoxWidget::OnClickFriendGiftAll);
  type.Operation("OnClickClose", &MailBoxWidget::OnClickClose);
  type.Operation("OnNavigateBack", &MailBoxWidget::OnClickClose);
});

namespace {

// The two overloads let ListMail() treat both kinds of mail alike.
std::int32_t NumberOf(const Kivra::Mail& mail) { return mail.MailNo(); }
std::int32_t NumberOf(const Kivra::SocialMail& mail) { return mail.SocialMailNo(); }

std::size_t CountOnTab(std::string_view tab) {
  // Tabs are scene objects named by their numbers, so they are compared as text. Any other name
  // counts as an empty tab.
  if (tab == std::to_string(MailBoxWidget::TabSystem)) return Me().MailBox->Items.size();
  return tab == std::to_string(MailBoxWidget::TabFriend) ? Me().SocialMailBox->Items.size() : 0;
}

bool TellsOfFollower(const MailSlotData& mail) {
  // Mail whose RefID has no design is not taken for news of a follower.
  auto design = Designs().SocialMail->Item(mail.RefID);
  return design && design->Type() == Kivra::Blueprint::SocialMailType::NewFollower;
}

// Negative if a store holds more than its capacity. Haul then accepts no stuff for that store.
std::int64_t FreeRoom(const StorageStuffData& store) { return store.Capacity() - store.TotalCount(); }

// Adds up the rewards of all friends' gifts for which there is room.
class Haul {
 public:
  Haul() : inSilo_(FreeRoom(*Me().Seed)), inBarn_(FreeRoom(*Me().Stuff)) {}

  // Returns false if the item does not fit.
  bool Add(const TItem& item) {
    if (item.type == TItemType::Stuff) {
      std::int64_t& room = StoreRoom::GoesIntoSilo(item) ? inSilo_ : inBarn_;
      // A refused item uses no room, so smaller ones may still fit. With 10 free places, gifts of
      // 6, 5 and 3 go like this: 6 leaves 4, 5 is refused and sets isFull_, and 3 leaves 1.
      if (item.count > room) return isFull_ = true, false;
      room -= item.count;
    }
    // Coins, hearts and crystals are added up, so each of them flies once and not once for every
    // gift. Other things are kept one by one.
    auto sum = std::ranges::find(sums_, item.type, &Sum::type);
    if (sum != std::end(sums_)) {
      sum->amount += item.count;
    } else {
      things_.push_back(item);
    }
    return true;
  }
  bool IsFull() const { return isFull_; }

  AssetArgs LetFly(const engine::SceneObject* from) const {
    AssetArgs effects;
    for (const TItem& thing : things_) PostRewards::LetFly(thing, from, effects);
    for (const Sum& sum : sums_) {
      // The sum has 64 bits but an item's count has 32, so 3'000'000'000 becomes 2'147'483'647
      // instead of overflowing.
      auto amount = std::min<std::int64_t>(sum.amount, std::numeric_limits<std::int32_t>::max());
      if (amount > 0) PostRewards::LetFly({sum.type, 0, static_cast<std::int32_t>(amount)}, from, effects);
    }
    return effects;
  }

 private:
  struct Sum {
    TItemType type;
    std::int64_t amount = 0;
  };
  Sum sums_[3] = {{TItemType::Coin}, {TItemType::Heart}, {TItemType::Crystal}};
  std::vector<TItem> things_;
  std::int64_t inSilo_, inBarn_;
  bool isFull_ = false;
};

}  // namespace

void MailBoxWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void MailBoxWidget::Start() { SetupViewTransform(object->At("Child")); }

void MailBoxWidget::OnUpdateView() {
  // Comes first, so that expired mail has no say in which tab opens.
  ThrowAwayWhatIsOver();
  const MyAvatarData& me = Me();
  // Has to be set before Watch(), whose subscriptions compare it with their own tab. Friends' mail
  // opens first just when the game has sent none.
  tabIndex = me.MailBox->Items.empty() && !me.SocialMailBox->Items.empty() ? TabFriend : TabSystem;
  Watch(*me.MailBox, TabSystem);
  Watch(*me.SocialMailBox, TabFriend);
  engine::Timer(1, 1).Subscribe([this] { PassSecond(); }).EndWith(whileShown);
}

template <class Box>
void MailBoxWidget::Watch(const Box& box, int tab) {
  auto update = [=, this](bool isRemain) { return [=, this] { tabIndex == tab ? UpdateView(isRemain) : ShowTabs(); }; };
  // The first filling of the list comes from here, as a new subscriber is handed the current
  // value. Skip(1) drops that value for UpdatedAt, so the list is not filled twice. An update of
  // the box keeps the scroll position, while a change of WillExpireAt returns to the start.
  box.WillExpireAt.Subscribe(update(false)).EndWith(whileShown);
  box.UpdatedAt.Skip(1).Subscribe(update(true)).EndWith(whileShown);
}

void MailBoxWidget::OnBeginShrink() { HudNews::NewIcon = true; }

void MailBoxWidget::OnClickTab(engine::SceneObject* tab) {
  // Touching the open tab must not throw the list back to its start.
  if (tab->Name() == std::to_string(tabIndex)) return;
  tabIndex = GUIUtil::NumberOf(*tab);
  UpdateView(false);
}

// ---- The list

void MailBoxWidget::UpdateView(bool isRemain) {
  // Must come first, because ShowCollectAll() and the grid both work on rows_.
  tabIndex == TabSystem ? ListMail(*Me().MailBox) : ListMail(*Me().SocialMailBox);
  ShowTabs();
  ShowCollectAll();
  slotGrid->Fill(rows_, isRemain ? UIReuseGrid::Place::Kept : UIReuseGrid::Place::Start);
}

// Keeps the row objects of mail that is still there and creates rows for the rest. Say the old
// rows are 9, 7, 5 and the box now holds 10, 9, 5. Then 10 gets a new row, 9 is reused, 7 is
// skipped and 5 is reused.
template <class Box>
void MailBoxWidget::ListMail(const Box& box) {
  Rows rows;
  rows.reserve(box.Items.size());
  // The box and the old rows are both in the order of the mail's numbers. So they are walked side by side, and the new
  // rows seldom have to be sorted.
  auto listed = rows_.begin();
  engine::DateTime now = ServerNow();
  // Walks backwards, because the box has its highest numbers at the end and the list shows them
  // first.
  for (auto mail = box.Items.rbegin(); mail != box.Items.rend(); ++mail) {
    if ((*mail)->ExpireAt() <= now) continue;
    while (listed != rows_.end() && (*listed)->Number > NumberOf(**mail)) ++listed;
    // An equal number is not enough: after a change of tab, the old rows belong to the other box.
    bool isListed = listed != rows_.end() && (*listed)->IsOf(*mail);
    // The move empties the old pointer, but `listed` has already stepped past it, so it is not
    // read again.
    rows.push_back(isListed ? std::move(*listed++) : std::make_shared<MailSlotData>(*mail));
  }
  auto isLater = [](const auto& row, const auto& other) { return row->Number > other->Number; };
  if (!std::ranges::is_sorted(rows, isLater)) std::ranges::stable_sort(rows, isLater);
  rows_.swap(rows);
}

void MailBoxWidget::ShowTabs() {
  GUIUtil::MarkChosen(*viewTransform->At("Tab"), tabIndex);
  for (engine::SceneObject* tab : viewTransform->At("Tab")->Children()) {
    std::size_t count = CountOnTab(tab->Name());
    tab->At("Off/NewIcon")->SetActive(count > 0);
    tab->At<engine::Label>("Off/NewIcon/Count")->text = ToNumberString(static_cast<std::int64_t>(count));
  }
  viewTransform->At("Panel/View/Empty")->SetActive(CountOnTab(std::to_string(tabIndex)) == 0);
}

void MailBoxWidget::PassSecond() {
  // Rows outside the view need no care here, since UpdateData() sets the time when they are
  // filled.
  slotGrid->ForEachViewCell<MailBoxSlot>([](MailBoxSlot* slot) { slot->ShowTime(); });
  ThrowAwayWhatIsOver();
}

// Removes expired mail from both boxes, because each tab shows how much mail its box holds.
void MailBoxWidget::ThrowAwayWhatIsOver() {
  auto removeFrom = [now = ServerNow()](auto& box) {
    // Mail with less than a second left counts as over, so it does not linger at zero until the
    // next tick.
    auto isOver = [now](const auto& mail) { return (mail->ExpireAt() - now).TotalSeconds() < 1; };
    // Touched just when something was removed. Otherwise the list would be rebuilt every second.
    if (std::erase_if(box.Items, isOver) > 0) box.UpdatedAt.Touch();
  };
  removeFrom(*Me().MailBox);
  removeFrom(*Me().SocialMailBox);
}

// ---- All gifts at once

bool MailBoxWidget::CanCollectAny() const {
  // Finds the smallest gift for each store, because if that one does not fit, no other does. With
  // gifts of 3 and 5 seeds and 4 pieces of stuff, 3 must fit in the silo or 4 in the barn. A store
  // for which there is no gift keeps this huge number. The rows must come from the friends' tab,
  // as SocialMail is read.
  constexpr std::int64_t kMany = std::numeric_limits<std::int32_t>::max();
  std::int64_t fewestSeeds = kMany, fewestStuff = kMany;
  for (const auto& row : rows_) {
    const auto& stuff = row->SocialMail->Stuff();
    // Mail without stuff needs no room, so one such row is enough.
    if (stuff.empty()) return true;
    for (const auto& reward : stuff) {
      bool isSeed = StoreRoom::GoesIntoSilo({TItemType::Stuff, reward->ItemRef()});
      std::int64_t& fewest = isSeed ? fewestSeeds : fewestStuff;
      fewest = std::min<std::int64_t>(fewest, reward->Count());
    }
  }
  return !rows_.empty() && (Me().Seed->CanInsertToStorage(fewestSeeds) || Me().Stuff->CanInsertToStorage(fewestStuff));
}

void MailBoxWidget::ShowCollectAll() {
  engine::SceneObject* button = viewTransform->At("CollectAll/BG");
  button->SetActive(tabIndex == TabFriend);
  // Must return here, because the rows of the other tab are not made from social mail.
  if (tabIndex != TabFriend) return;
  bool isUsable = CanCollectAny();
  button->GetComponent<engine::Button>()->SetNormalSprite(isUsable ? "BtBgH87Green" : "BtBgH87Gray");
  button->At<engine::Label>("Label")->effectColor =
      isUsable ? engine::Color(0.1647059f, 0.482353f, 0.2627451f) : engine::Color(0.5f, 0.5f, 0.5f);
  button->GetComponent<TButtonEnabler>()->enableButton = isUsable;
}

void MailBoxWidget::OnClickFriendGiftAll() {
  auto box = Me().SocialMailBox;
  // Checked before the gifts are added up, so that a touch during a running request does not raise
  // the alert below either.
  if (tabIndex != TabFriend || box->IsLocked()) return;
  Haul haul;
  std::vector<std::int32_t> numbers;
  for (const auto& row : rows_) {
    // Rows go from the highest number down, so later gifts get the room first. Add() has the side
    // effect of reserving room and is reached just for mail with a single reward.
    bool isTaken = row->MultiItemCount() == 1 && haul.Add(row->Rewards().front());
    // News of a follower is marked as read whether or not there is room. Gifts that do not fit
    // stay in the box.
    if (isTaken || TellsOfFollower(*row)) numbers.push_back(row->Number);
  }
  // The lock is tried last, because without a request nothing would release it.
  if (!numbers.empty() && box->TryLock()) {
    NetworkHelper::SendSocialMailReadAll(numbers, haul.LetFly(viewTransform->At("CollectAll")))->Unlock(box);
  }
  // Stands apart from the request, so the player is also told when some of the gifts were taken
  // and others were not.
  if (haul.IsFull()) WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_StorageFull");
}
