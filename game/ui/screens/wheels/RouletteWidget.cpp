/*
 * Runs the screen of the wheels from the offer to the prize. UpdateRouletteList matches the
 * player's gachas with the panels in _modes and fills _rouletteList, which the other steps read at
 * _activeIndex. A turn goes from OnClickSpinButton through the confirmation to SendGachaPick,
 * whose answer grants the prizes and hands them to Spin. Spin turns the wheel if it can, and the
 * result opens afterwards. isSpinning_ tells a turn with prizes from a wait for the servers.
 */
#include "game/ui/screens/wheels/RouletteWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/EventData.h"
#include "game/data/events/MyGacha.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/AssetJobs.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TargetSegmentController.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/wheels/RainbowLights.h"
#include "game/ui/screens/wheels/RouletteBoard.h"
#include "game/ui/screens/wheels/RouletteButton.h"
#include "game/ui/screens/wheels/RouletteConfirmationWidget.h"
#include "game/ui/screens/wheels/RouletteMode.h"
#include "game/ui/screens/wheels/RoulettePerviewWidget.h"
#include "game/ui/screens/wheels/RouletteResultWidget.h"
#include "schema/wire/Gacha.h"

#include <algorithm>

static const engine::Declares<RouletteWidget, PopupBaseType1> declaredRouletteWidget("RouletteWidget", [](auto& type) {
  type.Field("rouletteViewController", &RouletteWidget::_rouletteViewController);
  type.Field("boardItemPlacer", &RouletteWidget::_boardItemPlacer);
  type.Field("closeButton", &RouletteWidget::_closeButton);
  type.Field("skipButton", &RouletteWidget::_skipButton);
  type.Field("coinAddButton", &RouletteWidget::_coinAddButton);
  type.Field("tabs", &RouletteWidget::tabs);
  type.Field("modes", &RouletteWidget::_modes);
  type.Field("emptyMark", &RouletteWidget::emptyMark);
  type.Field("activeDuringRouletteObj", &RouletteWidget::_activeDuringRouletteObj);
  type.Field("inactiveDuringRouletteObj", &RouletteWidget::_inactiveDuringRouletteObj);
  // Navigating back takes the same path as the close button, so it also does nothing until the
  // widget is expanded.
  type.Operation("OnNavigateBack", &RouletteWidget::OnClickCloseButton);
});

// Gives the player these prizes. The HUD counts them when the returned guard is released.
static NetworkHelper::Guard GivePrizes(AssetArgs assets) {
  // The counts in an answer are totals. Applied late, they would undo what hired hands have brought in during the turn.
  std::int64_t id = AssetChangesetManager::Instance().AssignFX();
  assets.SetCoinFxID(id).SetCrystalFxID(id).SetHeartFxID(id).SetSiloFxID(id).SetBarnFxID(id).SetTicketFxID(id);
  JobHelper::PushIf(!assets.IsEmpty(), Jobs::ApplyAssets(assets));
  // The id is captured by value because the guard outlives this call.
  return NetworkHelper::Guard([id] { AssetChangesetManager::Instance().UnassignFX(id); });
}

// ---- Opening

void RouletteWidget::Open(int spinCount) {
  // The count is only stored here, because OnClickSpinButton ignores calls until the widget is
  // expanded. OnEndExpand asks the question then.
  UIManager::Instance().ChangeToGUIView<RouletteWidget>(
      [=](RouletteWidget& wheels) { wheels.spinCountToAsk_ = spinCount; });
}

void RouletteWidget::OpenCoinStore() {
  auto* store = WidgetManager::Instance().Get<NewAllShopWidget>();
  if (store && store->IsExpanded()) return;
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [](NewAllShopWidget& shop) {
    if (auto* page = shop.GetEventPage()) page->InitialTabSelect(PayEventType::SpecialItemEvent, "Roulette");
  });
}

void RouletteWidget::Awake() {
  DCon::Log("[Debug][Roulette]Start");
  for (engine::SceneObject* tab : tabs->Children()) {
    // Tabs are numbered from 0 in the order of Children(), which therefore has to match both
    // _modes and TabNumberByRouletteType: the third child gets 2 and opens SeedRoulette.
    int index = static_cast<int>(_tabsController._tabs.size());
    WidgetSideTab side(tab);
    side._nonSelect = tab->At<engine::Button>("Off");
    side._selectBg = tab->At<engine::Sprite>("On");
    side._windowFrame = ModeAt(index)->object;
    side._nonSelect->onClick.Add([this, index] { ChangeActive(index); });
    side.IsSelect(false);
    _tabsController._tabs.push_back(side);
  }
  for (const auto& mode : _modes) {
    mode->_percentageProvided->onClick.Add([this, id = mode->rouletteID] { OnClickPerView(id); });
    mode->_oneTimeButton->_button->onClick.Add([this] { OnClickSpinButton(1); });
    mode->_tenTimesButton->_button->onClick.Add([this] { OnClickSpinButton(10); });
  }
  _coinAddButton->onClick.Add([this] {
    if (IsExpanded()) OpenCoinStore();
  });
  _closeButton->onClick.Add([this] { OnClickCloseButton(); });
  _skipButton->onClick.Add([this] {
    if (!isSpinning_) return;  // the servers have not answered yet
    // Disabled before the skip is passed on, so that a second click does not skip again.
    _skipButton->SetEnabled(false);
    _rouletteViewController->OnSkipButtonClicked();
  });
}

void RouletteWidget::Start() { SetupViewTransform(object->At("Child")); }

void RouletteWidget::OnSetupView() {
  // The offers have to be filled in first. ChangeActive reads them through ActiveRoulette, which
  // indexes the list without a check, and the list is empty before the first update.
  UpdateRoulette();
  ChangeActive(RouletteStaticState::ActiveSideTabIndex);
  for (const auto& mode : _modes) mode->DownLoadRouletteImages();
}

void RouletteWidget::OnEndExpand() {
  // The count is set to 0 as it is read, so a later expansion does not ask for the same turns
  // again.
  if (int count = std::exchange(spinCountToAsk_, 0)) OnClickSpinButton(count);
}

void RouletteWidget::OnClickCloseButton() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  // Without this, the next OnSetupView would start at the tab that was chosen last.
  RouletteStaticState::ActiveSideTabIndex = CoinRoulette;
}

// ---- What is on offer

void RouletteWidget::UpdateRoulette() {
  UpdateHavingCoin();
  UpdateHavingStar();
  UpdateHavingSeed();
  UpdateHavingStarPowder();
  UpdateRouletteList();
}

void RouletteWidget::UpdateRouletteList() {
  constexpr std::int32_t kLastCards = 999;
  const auto& gachas = Me().GachaList;
  // Starts from blank entries, so a wheel whose offer has ended falls back to RouletteID 0. A
  // reference from ActiveRoulette must not be kept across this call.
  _rouletteList.assign(_modes.size(), {});
  for (const auto& gacha : gachas) {
    // A default TakedownTime means that the offer has no end. An offer whose time equals the
    // server's time is already over.
    bool isOver = gacha->TakedownTime != engine::DateTime() && gacha->TakedownTime <= ServerNow();
    auto mode = std::ranges::find(_modes, gacha->ID, [](const auto& each) { return each->rouletteID; });
    // An ID of 999 is skipped, 1000 goes on. The test for end() has to come before the index below
    // is computed, since a gacha without a panel has no tab.
    if (gacha->ID <= kLastCards || !gacha->Cfg || isOver || mode == _modes.end()) continue;
    Roulette& roulette = _rouletteList[static_cast<std::size_t>(mode - _modes.begin())];
    if (roulette.RouletteID == 0) roulette.SetRoulette(*gacha);
    roulette.SetRemaining(*gacha, gachas);
    (*mode)->Show(roulette);
  }
}

void RouletteWidget::UpdateHavingCoin() {
  const StorageTicketData& tickets = *Me().Ticket;
  ModeAt(CoinRoulette)->_havingResourceCount->text =
      std::to_string(tickets.GetRouletteCoinCount(true) + tickets.GetRouletteCoinCount(false));
}

void RouletteWidget::UpdateHavingStar() {
  ModeAt(CropRoulette)->_havingResourceCount->text =
      std::to_string(Me().Seed->FindItemByRefID(RouletteStakes::kStarCrop));
}

void RouletteWidget::UpdateHavingSeed() {
  const RouletteModeByItem& mode = *ModeAt(SeedRoulette);
  mode._havingResourceCount->text = std::to_string(Me().Seed->FindItemByRefID(RouletteStakes::kHomeSeed));
  mode._havingResourceCountPrioritySecond->text =
      std::to_string(Me().Seed->FindItemByRefID(RouletteStakes::kSeedOfTheLands));
}

void RouletteWidget::UpdateHavingStarPowder() {
  ModeAt(StarPowderRoulette)->_havingResourceCount->text =
      std::to_string(Me().Ticket->GetCount(RouletteStakes::kStarPowder));
}

int RouletteWidget::GetRouletteRemainCount(int tab, bool isOneTime) {
  UpdateRouletteList();
  // Unlike ActiveRoulette and ModeAt, this throws if the tab is outside the list.
  const Roulette& roulette = _rouletteList.at(static_cast<std::size_t>(tab));
  return isOneTime ? roulette.RemainingOne : roulette.RemainingTen;
}

RouletteModeByItem* RouletteWidget::GetActiveRouletteModeByItem() const {
  return ActiveRoulette().RouletteID == 0 ? nullptr : ModeAt(_activeIndex);
}

// Shows a tab and prepares the wheel for it. This also brings back the buttons hidden for a turn,
// which is why SendGachaPick calls it with the tab that is already active.
void RouletteWidget::ChangeActive(int tab) {
  // Set before the calls to ActiveRoulette below, which read _activeIndex. The static copy lets
  // OnSetupView return to this tab when the wheels are opened again.
  _activeIndex = RouletteStaticState::ActiveSideTabIndex = tab;
  _tabsController.Select(tab);
  SwitchActiveRoulette(false);
  bool isOnOffer = ActiveRoulette().RouletteID != 0;
  ModeAt(tab)->object->SetActive(isOnOffer);
  emptyMark->SetActive(!isOnOffer);
  _boardItemPlacer->object->SetActive(isOnOffer);
  // Having 0 segments marks a wheel that cannot turn, and Spin checks for it.
  segments_ = isOnOffer ? _boardItemPlacer->SetRouletteItems(ActiveRoulette().RouletteID) : 0;
  _rouletteViewController->SetRouletteRewardKinds(segments_);
}

void RouletteWidget::SwitchActiveRoulette(bool isSpinning) {
  for (const auto& part : _activeDuringRouletteObj) part->SetActive(isSpinning);
  for (const auto& part : _inactiveDuringRouletteObj) part->SetActive(!isSpinning);
}

void RouletteWidget::OnClickPerView(std::int32_t cardID) {
  if (IsExpanded()) RoulettePerviewWidget::Open(cardID, StringUtil::GetUIString("Roulette_OfferDetailsHeader"));
}

// ---- A turn

void RouletteWidget::OnClickSpinButton(int spinCount) {
  const Roulette& roulette = ActiveRoulette();
  if (!IsExpanded() || roulette.RouletteID == 0 || isSpinning_) return;
  auto spin = engine::Guarded(this, [this](std::int32_t cardID, std::int32_t count, bool isTenPullRate) {
    SendGachaPick(cardID, count, isTenPullRate);
  });
  const StorageTicketData& tickets = *Me().Ticket;
  const StorageStuffData& silo = *Me().Seed;
  WidgetManager::Instance().Show<RouletteConfirmationWidget>([&](RouletteConfirmationWidget* question) {
    // The seed wheel has two kinds of seed to pay with, so the question gets both amounts. The
    // other wheels pass a single amount, and a tab that is neither coin nor crop is treated as
    // star powder.
    if (_activeIndex == SeedRoulette) {
      return question->SetSpinInformation(roulette, spinCount, silo.FindItemByRefID(RouletteStakes::kHomeSeed),
                                          silo.FindItemByRefID(RouletteStakes::kSeedOfTheLands), spin);
    }
    std::int64_t owned = _activeIndex == CoinRoulette
                             ? tickets.GetRouletteCoinCount(true) + tickets.GetRouletteCoinCount(false)
                         : _activeIndex == CropRoulette ? silo.FindItemByRefID(RouletteStakes::kStarCrop)
                                                        : tickets.GetCount(RouletteStakes::kStarPowder);
    question->SetSpinInformation(roulette, spinCount, owned, spin);
  });
}

void RouletteWidget::SendGachaPick(std::int32_t cardID, std::int32_t spinCount, bool isTenPullRate) {
  // Returns before the buttons are hidden, because without a request there is no guard to bring
  // them back.
  if (spinCount < 1) return;
  DCon::Log("[Debug][Roulette]ActiveIndex{0}", _rouletteList.size());
  DCon::Log("[Debug][Roulette]ActiveIndex{0}", _activeIndex);
  SwitchActiveRoulette(true);
  DCon::Log("[Debug][Roulette]ID{0}", cardID);

  // The offer is copied now, because an update or a change of tab may replace the active one
  // before the answer comes.
  auto answered = [screen = engine::Ref(this), roulette = ActiveRoulette(), isTenPullRate](
                      const std::shared_ptr<Kivra::GachaNewPickAck>& ack, bool succeeded, const AssetArgs& assets) {
    if (!succeeded) return;
    // The prizes are granted even if the screen is gone. In that case the guard ends with this
    // function and the HUD counts them at once. Otherwise it travels in the winnings and holds the
    // count back during the turn.
    auto prizes = GivePrizes(assets);
    if (screen) screen->Spin({roulette, ack->WinList(), isTenPullRate, prizes});
  };
  // If the wheel does not turn, the buttons come back, and the offer is updated because it may have changed.
  NetworkHelper::Guard look([screen = engine::Ref(this)] {
    // If there are prizes to show, Spin has set isSpinning_ and the view is left alone. After a
    // failed request or an empty list of prizes, the steps below run. The update comes first
    // because ChangeActive reads the new list.
    if (!screen || screen->isSpinning_) return;
    screen->UpdateRoulette();
    screen->ChangeActive(screen->_activeIndex);
  });
  bool isPaid = false;
  // Pay has to call this function before it returns or not at all: the function captures local
  // variables by reference, and isPaid is read right afterwards. If it was not called, no request
  // was sent and the player gets the alert.
  NetworkHelper::Pay([&] {
    isPaid = true;
    return NetworkHelper::SendGachaPickRead(cardID, static_cast<std::int16_t>(spinCount), false, false, false,
                                            ActiveRoulette().PaymentItemId, answered);
  })->Releasing(look);
  if (!isPaid) WidgetManager::Instance().Alert(AlertMessageType::Info, "Roulette_LastTurnIsUnanswered");
}

std::vector<int> RouletteWidget::ConvertRoulettePrizeId(const std::vector<std::int32_t>& contents) const {
  std::vector<int> segments;
  for (std::int32_t id : contents) {
    // Each prize gets one segment, in the order of the contents and with repeats kept, so ten
    // prizes give ten stops.
    segments.push_back(_boardItemPlacer->SegmentOf(id));
    DCon::Log("[seed roulette] ID Check ID : {} reward : {}", id, segments.back());
  }
  return segments;
}

void RouletteWidget::Spin(RouletteWinnings winnings) {
  if (winnings.contents.empty()) return;
  isSpinning_ = true;
  // Has to come before the next statement, which moves the winnings and their contents away.
  std::vector<int> segments = ConvertRoulettePrizeId(winnings.contents);
  auto show = [winnings = std::move(winnings)] { RouletteResultWidget::Open(winnings); };
  // The wheel can only stop at prizes on its board. Otherwise the result is shown at once.
  bool isOnBoard = segments_ > 0 && std::ranges::find(segments, 0) == segments.end();
  // Segment 0 stands for a prize that is not on the board. On a board with segments, a single
  // prize at segment 4 turns the wheel, while a prize at segment 0 or a list of three prizes goes
  // straight to the result.
  if (!isOnBoard || (segments.size() != 1 && segments.size() != 10)) return show();

  RainbowLights& wheel = *_rouletteViewController;
  // Added before the wheel starts, so that the end of the turn cannot be missed. The handler owns
  // the winnings, and with them the guard from GivePrizes.
  wheel.FinishPostRotationBlinkEvent.Add(show);
  // The targets have to be set before the rotation starts. A single stop goes into targetSegmentA,
  // ten stops go into targetSegmentsB.
  if (segments.size() == 1) {
    wheel.TargetSegmentController->targetSegmentA = segments.front();
    wheel.OnRotateOneTimeClicked();
  } else {
    wheel.TargetSegmentController->targetSegmentsB = std::move(segments);
    wheel.OnRotateTenTimesClicked();
  }
}
