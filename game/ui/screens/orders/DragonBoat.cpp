/*
 * Runs one lane for a boat: shows it as locked, for sale, loading, on its way or back with
 * rewards, and handles its buttons and crates. SetDragonBoatData binds the lane to a boat and has
 * to come before UpdateDragonBoatView, which picks the parts to show and lets the boat sail in.
 * IsMoveEffect is true while a boat moves; it hides the button that fills the crates and blocks
 * clicks on them. Requests go through LockStorage::Boat, which is shared beyond this lane, so one
 * lane's request holds up the others. DragonBoatWidget carries out the steps that follow a
 * purchase, a switch or a collected reward.
 */
#include "game/ui/screens/orders/DragonBoat.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/net/requests/BoatRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/orders/DragonBoatSlotItem.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/ui/screens/shop/EAGWayContentWidget.h"
#include "schema/design/Boat.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Common.h"
#include "schema/wire/Money.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

static const engine::Declares<DragonBoat> declaredDragonBoat("DragonBoat", [](auto& type) {
  type.Operation("OnClickBuildBoat", &DragonBoat::OnClickBuildBoat);
  type.Operation("OnClickSwitch", &DragonBoat::OnClickSwitch);
  type.Operation("OnClickTimeSkip", &DragonBoat::OnClickTimeSkip);
  type.Operation("OnClickAd", &DragonBoat::OnClickAd);
  type.Operation("OnClickSupplyNow", &DragonBoat::OnClickSupplyNow);
  type.Operation("OnClickReward", &DragonBoat::OnClickReward);
  type.Operation("OnClickCell", &DragonBoat::OnClickCell);
});

namespace {

// The two boats sail in opposite directions: the one being loaded comes from the left and leaves
// to the right, the one with rewards comes from the right and leaves to the left.
constexpr std::string_view kSendBoat = "Exist/Boat-Send", kReceiveBoat = "Exist/Boat-Receive";
constexpr float kBerthX = -100, kOutOfSightX = 1050, kSailSeconds = 3;
// The dragon stands in front of the crates, so its position depends on their number.
constexpr int kMostCrates = 5, kCrateWidth = 87;
constexpr auto kBoatAdToken = Kivra::Blueprint::TokenType::BoatRewardCoolTimeSkipByAdvert;

std::string DeliveryTimeText(engine::TimeSpan time) {
  return StringUtil::GetUIString("Owl_Delivery_Time_01", StringUtil::GetShortTimeSpanString(time));
}

// Asks whether the player wants to give away the last of a crop. Ends when the pop-up has closed; the answer is in
// `result`.
engine::Routine AskForLastSeeds(std::int32_t itemRef, int depth, std::shared_ptr<DialogResult> result) {
  auto answer = [result](DialogResult given) { return GOAction<>::New()->OnAlways([=] { *result = given; }); };
  // If the pop-up goes away without an answer, `result` stays None, which SupplyAtOnce treats like
  // a No.
  engine::Ref<engine::SceneObject> popup =
      WidgetManager::Instance().CropSeedConfirm({itemRef}, answer(DialogResult::Yes), answer(DialogResult::No), depth);
  while (popup && *result == DialogResult::None) co_yield nullptr;
}

}  // namespace

void DragonBoat::ShowPart(std::string_view path, bool shown) { object->At(path)->SetActive(shown); }

void DragonBoat::Write(std::string_view path, std::string text) {
  object->At<engine::Label>(path)->text = std::move(text);
}

std::vector<DragonBoatSlotItem*> DragonBoat::CellsOf(std::string_view boat) const {
  return object->At(boat)->At("ItemGrid")->GetComponentsInChildren<DragonBoatSlotItem>(true);
}

// ---- What the lane shows

void DragonBoat::SetDragonBoatData(int index) {
  // Ends the subscriptions to the former boat, whose changes would otherwise go on updating this
  // lane's buttons.
  disposables_.Clear();
  dragonBoatIndex_ = index;
  boatTableData_ = Designs().Boat->Item(index);
  auto* built = DataManager::Instance().Boats.Find(index);
  // Null if the town has no boat with this index. The lane can then only be locked, offered or
  // empty.
  data_ = built ? *built : nullptr;
  auto update = [this] { UpdateButtons(); };
  if (!data_) return update();
  data_->BoxUpdatedAt.Subscribe(update).EndWith(disposables_);
  data_->BoatState.Subscribe(update).EndWith(disposables_);
  // The supply button depends on the movement and on the stock as well as on the boat, so these
  // signals lead to the same update.
  IsMoveEffect.Merge(Me().Stuff->Lock, Me().Seed->Lock).Subscribe(update).EndWith(disposables_);
}

// A true result also means that `data_` is set, which UpdateButtons relies on.
bool DragonBoat::IsMineToLoad() const {
  return data_ && boatTableData_ && Me().Level >= boatTableData_->Lv() && DataManager::Instance().IsInMyTown() &&
         !UIManager::Instance().IsTutorialMode();
}

void DragonBoat::UpdateButtons() {
  // Looks at one box by itself: an empty one for which the stock is enough. A single such box
  // makes the supply button worth showing.
  auto canBeFilled = [](const auto& box) {
    return DragonBoatSlotItem::IsEmpty(*box) && Me().GetStuffCount(box->ItemRef()) >= box->ItemCount();
  };
  // IsMineToLoad has to stay in front, since it keeps the later conditions from reading a null
  // `data_`.
  ShowPart("Button-Now", IsMineToLoad() && !IsMoveEffect.Value() && std::ranges::any_of(data_->BoxList, canBeFilled));
  ShowPart("Button-Switch", IsMineToLoad() && data_->BoatState.Value() == Kivra::BoatState::Supplying);
  int price = ConstantOf(Kivra::Blueprint::ConstantType::BoatSwitchCostCrystal);
  Write("Button-Switch/Value", ToNumberString(price));
}

// Chooses between a locked lane, a boat for sale and an existing one. Only the lane next in line
// offers a boat: with two boats built, that is index 3. `isMove` tells whether an existing boat
// sails in or is merely refreshed where it is.
void DragonBoat::UpdateDragonBoatView(bool isMove) {
  const DataManager& data = DataManager::Instance();
  bool isAtHome = data.IsInMyTown();
  bool isTooEarly = isAtHome && boatTableData_ && Me().Level < boatTableData_->Lv();
  // The player's own level counts only at home. In another town a lane is locked simply because it
  // has no boat there.
  bool isLocked = isTooEarly || (!data_ && (!isAtHome || !boatTableData_));
  // While a lesson's boat is shown, no boat is offered: the town's own boats are hidden, and this one may be among
  // them.
  bool isOffered = !isLocked && !data_ && !LessonBoat::IsShown() && dragonBoatIndex_ == std::ssize(data.Boats) + 1;
  bool exists = !isLocked && data_;

  ShowPart("Disable", isLocked);
  ShowPart("Empty", isOffered);
  ShowPart("Exist", exists);
  ShowPart("RemainTime/Button-Skip", isAtHome);
  ShowPart("RemainTime/Button-Ad", isAtHome && !GameManager::EntryMeta->CBT);
  Write("Disable/Qtys", isTooEarly ? StringUtil::GetLevel(boatTableData_->Lv()) : "");
  if (isOffered) Write("Empty/Button-Build/Gold/Qty", ToNumberString(boatTableData_->PriceCoin()));
  exists ? UpdateDragonBoatDetailView(isMove) : ShowPart("RemainTime", false);
}

void DragonBoat::UpdateDragonBoatDetailView(bool isMove) {
  DataManager::Instance().BoatUpdatedAt.Touch();
  bool hasLeft = data_->BoatState.Value() == Kivra::BoatState::SupplyDone;
  // At the very moment of RewardAt the boat still counts as away. UpdateRemainingTime draws the
  // line at the same point.
  bool isAway = hasLeft && data_->RewardAt >= ServerNow();
  ShowPart(kSendBoat, !hasLeft);
  ShowPart(kReceiveBoat, hasLeft);
  ShowPart("RemainTime", isAway);

  if (isAway) {
    // Updates may come repeatedly during one trip, so a running countdown is kept instead of
    // starting a second one.
    if (!sailing_.IsRunning()) sailing_ = StartRoutine(UpdateRemainingTime());
    UpdateAdTime();
  } else if (hasLeft) {
    UpdateRewards();
    // Fewer rewards shift the dragon to the right: five give -400, three give 2 * 87 - 400 = -226.
    float dragonX = (kMostCrates - std::ssize(data_->RewardList)) * kCrateWidth - 400;
    if (isMove) MoveIn(kReceiveBoat, dragonX, 1100, &DragonBoat::FinishMoveInRewardReady);
  } else {
    ShowPart("Button-Reward", false);
    // Tells the crates whether the boat is already at its berth or still has to sail in.
    UpdateBoxes(!isMove);
    // On the loading boat fewer boxes shift the dragon to the left: five give 600, three give 600
    // - 174 = 426.
    float dragonX = 600 - (kMostCrates - std::ssize(data_->BoxList)) * kCrateWidth;
    if (isMove) MoveIn(kSendBoat, dragonX, -1250, &DragonBoat::FinishMoveInSendReady);
  }
}

void DragonBoat::UpdateBoxes(bool isMoveCompleted) {
  const auto& boxes = data_->BoxList;
  // The index advances only while there are boxes, so the remaining cells get null. With three
  // boxes, the fourth cell and those after it are given none.
  for (std::size_t i = 0; DragonBoatSlotItem * cell : CellsOf(kSendBoat))
    cell->UpdateBox(i < boxes.size() ? boxes[i++] : nullptr, isMoveCompleted);
  object->At(kSendBoat)->At<engine::Grid>("ItemGrid")->Reposition();
}

void DragonBoat::UpdateRewards() {
  const auto& rewards = data_->RewardList;
  for (std::size_t i = 0; DragonBoatSlotItem * cell : CellsOf(kReceiveBoat))
    cell->UpdateReward(i < rewards.size() ? rewards[i++] : nullptr);
  object->At(kReceiveBoat)->At<engine::Grid>("ItemGrid")->Reposition();
}

void DragonBoat::ClearBoatBox() {
  for (DragonBoatSlotItem* cell : CellsOf(kReceiveBoat)) cell->ClearReward();
}

// Undoes the clearing in OnClickReward: fills the crates again and brings back the button.
void DragonBoat::RestoreReward() {
  UpdateRewards();
  FinishMoveInRewardReady();
}

// ---- Sailing

void DragonBoat::MoveIn(std::string_view boat, float dragonX, float fromX, void (DragonBoat::*finish)()) {
  engine::SceneObject* dragon = object->At(boat)->At("Dragon");
  dragon->SetLocalPosition({dragonX, dragon->LocalPosition().y, 0});
  // The first boat to move in takes no time, so it is at its berth when the screen appears. The
  // exchange uses this up, and later boats sail for kSailSeconds.
  StartTweenMove(boat, fromX, kBerthX, std::exchange(isInit, false) ? 0 : kSailSeconds, finish);
}

void DragonBoat::MoveOutViewForSend() {
  // The tooltip may belong to a crate, which is about to sail away from under it.
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  StartTweenMove(kSendBoat, kBerthX, kOutOfSightX, kSailSeconds, &DragonBoat::FinishMoveOutSend);
}

void DragonBoat::MoveOutViewForReward() {
  StartTweenMove(kReceiveBoat, kBerthX, -kOutOfSightX, kSailSeconds, &DragonBoat::FinishMoveOutReward);
}

void DragonBoat::StartTweenMove(std::string_view boat, float fromX, float toX, float seconds,
                                void (DragonBoat::*finish)()) {
  // Set before the tween starts, so that clicks are blocked from the first frame. The earlier
  // tween is cancelled, as two would pull at the lane's boats and share one id.
  IsMoveEffect = true;
  engine::Tweens::Cancel(tweenID_);
  engine::SceneObject* target = object->At(boat);
  target->SetLocalPosition({fromX, 0, 0});
  tweenID_ = engine::Tweens::MoveLocalX(target, toX, seconds)
                 .Ease(engine::EaseType::easeOutSine)
                 .OnComplete([this, finish] {
                   // Cleared before `finish` runs. If `finish` starts the next move, that move
                   // sets the flag again, and clearing it afterwards would unblock the crates
                   // during the voyage.
                   IsMoveEffect = false;
                   (this->*finish)();
                 })
                 .Id();
}

void DragonBoat::FinishMoveInRewardReady() { ShowPart("Button-Reward", DataManager::Instance().IsInMyTown()); }

engine::Routine DragonBoat::UpdateRemainingTime() {
  // Checked anew each frame, because the lane may have been bound to another boat, or to none,
  // since the last one.
  while (data_ && data_->BoatState.Value() == Kivra::BoatState::SupplyDone) {
    engine::TimeSpan left = data_->RewardAt - ServerNow();
    // The time has passed, so the update no longer finds the boat away: it shows the rewards and
    // lets the boat sail in.
    if (left < engine::TimeSpan()) co_return UpdateDragonBoatView(true);
    Write("RemainTime/Button-Skip/Qty", ToNumberString(DataHelper::CalcCrystalOnSkipProductionTime(data_->RewardAt)));
    Write("RemainTime/Label", DeliveryTimeText(left));
    // The part of the trip still ahead. With 15 of 60 minutes left it is 0.25, and the bar stands
    // at 0.75. A trading time of 0 would divide by zero, so the bar is then shown full.
    double partLeft = data_->TradingTimeMinute > 0 ? left.TotalMinutes() / data_->TradingTimeMinute : 0;
    object->At<engine::ProgressBar>("RemainTime/Progress")->SetValue(static_cast<float>(1 - partLeft));
    co_yield nullptr;
  }
}

// Returns the number of tokens, so that UpdateAdTime can tell whether a countdown is needed. With
// none left the button is disabled and its icon turns black.
int DragonBoat::ShowAdTokens() {
  auto design = BlueprintStorage::Instance().GetTokenByType(kBoatAdToken);
  int count = Me().UpdateToken(kBoatAdToken);
  GOHelper::GetOrAddComponent<TButtonEnabler>(object->At("RemainTime/Button-Ad"))->enableButton = count > 0;
  object->At<engine::Widget>("RemainTime/Button-Ad/Icon")->color =
      count > 0 ? engine::Color(1, 1, 1) : engine::Color(0, 0, 0);
  Write("RemainTime/Button-Ad/Label",
        StringUtil::GetUIString("Advert_Finish_Recharge", fmt::format("{}/{}", count, design ? design->MaxQty() : 0)));
  return count;
}

void DragonBoat::UpdateAdTime() {
  // Ends the former countdown, which would otherwise write to the same label as the new one or as
  // the token count.
  recharging_.Stop();
  if (ShowAdTokens() > 0) return;
  auto design = BlueprintStorage::Instance().GetTokenByType(kBoatAdToken);
  auto* token = Me().TokenList.Find(kBoatAdToken);
  // The next token is due CoolTime minutes after the last change: a change at 12:00 with a cool
  // time of 30 gives 12:30.
  if (design && token)
    recharging_ = StartRoutine(UpdateAdRemainTime((*token)->TokenLastUpdateAt().AddMinutes(design->CoolTime())));
}

engine::Routine DragonBoat::UpdateAdRemainTime(engine::DateTime coolTimeUpdateAt) {
  // Runs on until a full second after the due time, then shows the tokens again. Half a second
  // past it, the loop still takes one more turn.
  for (engine::TimeSpan left; (left = coolTimeUpdateAt - ServerNow()).TotalSeconds() > -1;) {
    Write("RemainTime/Button-Ad/Label",
          StringUtil::GetUIString("Advert_Finish_Now", StringUtil::GetColonTimeSpanString(left)));
    co_yield engine::WaitForRealSeconds(1);
  }
  ShowAdTokens();
}

// ---- Buttons

void DragonBoat::OnClickBuildBoat() {
  double now = engine::Clock::RealTime();
  // Ignores a second click within half a second, and further clicks while the coin shop opened
  // below is still there.
  if (now < nextBuildClickAt_ || coinShop_) return;
  nextBuildClickAt_ = now + 0.5;

  if (Me().Money->Coin() >= boatTableData_->PriceCoin()) {
    // The new boat should be seen sailing in, so the immediate first placement in MoveIn is turned
    // off.
    isInit = false;
    if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->BuildBoat(dragonBoatIndex_);
    return;
  }
  UIManager::Instance().ShowCoinShopWidget(GOAction<>::New(object)->OnLive([] {
    if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->SetDragonBoatView(false);
  }));
  // Remembers the shop, so that the check at the top can tell that it is open.
  coinShop_ = WidgetManager::Instance().Find(EAGWayContentWidget::kID);
}

void DragonBoat::OnClickSwitch() {
  if (LockStorage::Boat->IsLocked()) return;
  // Without a closed box the boat is switched at once. A single closed one is enough to ask the
  // player first.
  if (!std::ranges::count(data_->BoxList, Kivra::BoatBoxState::Closed, [](const auto& box) { return box->BoxState(); }))
    return SwitchBoat();
  auto* question = WidgetManager::Instance().Show<QuestionWidget>();
  question->questionText = StringUtil::GetUIString("DragonBoat_ConfirmToSwitch");
  question->resultCallback = QuestionResultCallback::New(object)->OnLive([this](QuestionResult result) {
    if (result == QuestionResult::Yes) SwitchBoat();
  });
}

void DragonBoat::SwitchBoat() {
  // The lock is taken here and not in OnClickSwitch, because another request may have started
  // while the question was open.
  if (!LockStorage::Boat->TryLock()) return;
  isInit = false;
  NetworkHelper::SendBoatSwitch(dragonBoatIndex_)
      ->Unlock(LockStorage::Boat)
      ->OnSuccess([boatIndex = dragonBoatIndex_] {
        // Finds the screen when the answer arrives, as it may have been closed by then. The index
        // is copied, so it still names the switched boat if the lane has been bound to another
        // one.
        if (DragonBoatWidget* screen = DragonBoatWidget::FindWithOwnBoats()) screen->MoveOutBoatForSwitch(boatIndex);
      })
      ->OnUnderflowCrystal(OfferCrystals());
}

void DragonBoat::OnClickTimeSkip() {
  if (!LockStorage::Boat->TryLock()) return;
  // The price is worked out at the click with the function that also fills the label, so the two
  // agree but for the time passed since the last frame.
  NetworkHelper::SendBoatRewardCoolTimeSkip(dragonBoatIndex_,
                                            DataHelper::CalcCrystalOnSkipProductionTime(data_->RewardAt))
      ->Unlock(LockStorage::Boat)
      ->OnSuccess(object, [this] { ShowPart("RemainTime", false); })
      ->OnUnderflowCrystal([] {});
}

void DragonBoat::OnClickAd() {
  RewardAds& ads = *RewardAds::Find();
  if (ads.IsReadyBoatOrderAd()) return ads.PlayBoatOrderAd(dragonBoatIndex_);
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Waiting_Advertisement");
}

void DragonBoat::OnClickReward() {
  if (LockStorage::Boat->IsLocked()) return;
  std::int64_t total = 0;
  for (const auto& reward : data_->RewardList) total += reward->Count();
  // The cargo is collected as a whole: rewards of 3, 4 and 2 need room for 9, and with less
  // nothing is collected.
  if (!Me().Stuff->CanInsertToStorage(total))
    return UIManager::Instance().StorageFullOnGUI(Kivra::Blueprint::StuffType::Barn);

  // The button and the crates go before the screen is told, so the same cargo cannot be collected
  // by a second click.
  ShowPart("Button-Reward", false);
  ClearBoatBox();
  if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->ReceiveBoatReward(dragonBoatIndex_);
}

// ---- Boxes

void DragonBoat::OnClickCell(engine::SceneObject* cell) {
  DragonBoatWidget* screen = DragonBoatWidget::Find();
  if (IsMoveEffect.Value() || LockStorage::Boat->IsLocked() || !screen) return;
  // Comes before the test for a box, so that a click on a cell without one still closes an open
  // menu.
  screen->HideActionMenu();
  auto* crate = cell->GetComponent<DragonBoatSlotItem>();
  auto box = crate->box;
  if (!box) return;

  bool isAtHome = DataManager::Instance().IsInMyTown(), isClosed = box->BoxState() == Kivra::BoatBoxState::Closed;
  // For a box with a helper, a click at home confirms the help as long as the box is not closed.
  // Otherwise it shows who the helper is.
  if (box->HelperId() != 0) {
    isAtHome && !isClosed ? BoxHelpConfirm(box->BoxNo()) : UIManager::Instance().ShowAvatarInfo(box->HelperId());
  } else if (isAtHome) {
    // The player's own closed box tells the delivery time, an open one brings up the menu. A
    // visitor gets a menu just for boxes that ask for help.
    isClosed ? OnPressCell(cell) : screen->ShowActionMenu(*crate, dragonBoatIndex_);
  } else if (box->HelpState() == Kivra::BoatBoxHelpState::NeedHelp) {
    screen->ShowHelpMenu(*crate, dragonBoatIndex_);
  } else {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "ShippingTooltip_TownOwnersBox");
  }
}

void DragonBoat::OnPressCell(engine::SceneObject* cell) {
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>())
    tooltip->UpdateViewByText(DeliveryTimeText(engine::TimeSpan::FromMinutes(data_->TradingTimeMinute)), cell, 2);
}

void DragonBoat::BoxHelpConfirm(std::int16_t boxNo) {
  if (LockStorage::Boat->TryLock())
    NetworkHelper::SendBoatHelpConfirm(dragonBoatIndex_, boxNo)->Unlock(LockStorage::Boat);
}

void DragonBoat::OnClickSupplyNow() {
  // One run at a time, because the runs would share `load_` and reserve the same goods.
  if (!supplying_.IsRunning()) supplying_ = StartRoutine(SupplyAtOnce());
}

// Fills the boxes for which the player has the goods, several with one request. Before a box takes the last of a crop,
// sends the boxes chosen so far and asks the player.
engine::Routine DragonBoat::SupplyAtOnce() {
  // An earlier run may have ended without sending, so its boxes and reservations are dropped.
  load_ = {};
  // Crops the player has declined to use up, so that the question comes once per crop and not for
  // each box.
  std::set<std::int32_t> skippedItems;
  // Keeps the boat alive while the routine waits, and lets it notice if the lane has been given
  // another one.
  auto boat = data_;
  int depth = GetComponentInParent<DragonBoatWidget>()->GetComponent<engine::Panel>()->depth;
  for (const auto& box : boat->BoxList) {
    std::int32_t item = box->ItemRef();
    if (!DragonBoatSlotItem::IsEmpty(*box)) continue;
    // The reserved amount is included because goods chosen for earlier boxes are still in the
    // stock until their request is sent.
    if (DataHelper::IsEmptyCropAfterSupply(item, box->ItemCount(), load_.reservedItems[item])) {
      if (skippedItems.contains(item)) continue;
      // Sends what has been chosen so far, so that those boxes need not wait for the player's
      // answer.
      co_yield SupplyAtThisMoment();
      auto answer = std::make_shared<DialogResult>();
      co_yield AskForLastSeeds(item, depth, answer);
      if (data_ != boat) co_return;
      if (*answer != DialogResult::Yes) skippedItems.insert(item);
      // The box is checked again after a Yes, since it may have been filled while the pop-up was
      // open.
      if (*answer != DialogResult::Yes || !DragonBoatSlotItem::IsEmpty(*box)) continue;
    }
    // Subtracts what is promised to other boxes. With 10 in stock and two boxes of 6, the first
    // reserves 6, and the remaining 4 are too few for the second.
    if (Me().GetStuffCount(item) - load_.reservedItems[item] < box->ItemCount()) continue;
    load_.reservedItems[item] += box->ItemCount();
    load_.boxNoList.push_back(box->BoxNo());
  }
  co_yield SupplyAtThisMoment();
}

engine::Routine DragonBoat::SupplyAtThisMoment() {
  // If another request holds the lock, `load_` is left as it is, so its boxes go out with the next
  // call in the same run.
  if (load_.boxNoList.empty() || !LockStorage::Boat->TryLock()) co_return;
  auto request = NetworkHelper::SendBoatBoxSupply(dragonBoatIndex_, load_.boxNoList)
                     ->Unlock(LockStorage::Boat)
                     ->OnSuccess(object, DragonBoatWidget::PlayLoadSound)
                     ->OnCatch("AlreadyHelpedBox", DragonBoatWidget::TellBoxIsFilled);
  // Waits for the answer before dropping the reservations, so that SupplyAtOnce does not count the
  // goods of a pending request as free.
  co_yield request->ToCoroutine();
  load_ = {};
}
