/*
 * Runs the store with its big pages: the shops, the adverts, the events and the season's pass.
 * SetTapPage and SetTab only store a choice until the view is set up, and ShowPage and ShowTab
 * then draw it, so a page or shop can be chosen beforehand. Changes of money, tickets, adverts or
 * the pass arrive through subscriptions made in OnSetupView and redraw just what is visible, plus
 * the marks on the big tabs. Timers handle what changes without such a signal: adverts that become
 * ready and the start of a new day. They end when the store has closed.
 */
#include "game/ui/screens/shop/NewAllShopWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/pass/BattleTicketWidget.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "game/ui/screens/shop/CoinDescWidgets.h"
#include "game/ui/screens/shop/MultiShopSlot.h"
#include "game/ui/screens/shop/MultiShopTab.h"
#include "schema/design/Shop.h"
#include "schema/design/Ticket.h"
#include "schema/wire/CurrencyShop.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Kivra::Blueprint::MultiShopType;
using Kivra::Blueprint::TicketShopType;

static const engine::Declares<NewAllShopWidget, PopupBaseType1> declaredNewAllShopWidget(
    "NewAllShopWidget", [](auto& type) {
      type.Field("tabSlot", &NewAllShopWidget::tabSlot);
      type.Field("MaxTapContent", &NewAllShopWidget::MaxTapContent);
      type.Field("tabs", &NewAllShopWidget::tabs);
      type.Field("slots", &NewAllShopWidget::slots);
      type.Field("MyAdvisslots", &NewAllShopWidget::MyAdvisslots);
      type.Field("multiShopPanel", &NewAllShopWidget::_multiShopPanel);
      type.Field("skinShopPanel", &NewAllShopWidget::_skinShopPanel);
      type.Field("skinShopSlot", &NewAllShopWidget::_skinShopSlot);
      type.Field("unifiedIntervalIndicator", &NewAllShopWidget::_unifiedIntervalIndicator);
      type.Field("unifiedIntervalLabel", &NewAllShopWidget::_unifiedIntervalLabel);
      type.Operation("OnClikBigTab", &NewAllShopWidget::OnClikBigTab);
      type.Operation("OnClickLeft", &NewAllShopWidget::OnClickLeft);
      type.Operation("OnClickRight", &NewAllShopWidget::OnClickRight);
      type.Operation("OnClickClose", &NewAllShopWidget::OnClickClose);
      type.Operation("OnNavigateBack", &NewAllShopWidget::OnNavigateBack);
      type.Operation("OnClickShowDesc", &NewAllShopWidget::OnClickShowDesc);
      type.Operation("ConClickRefreshShop", &NewAllShopWidget::ConClickRefreshShop);
    });

// Keys of the pages' titles. The page of the season's pass has a title of its own.
constexpr const char* _shopTxtkeys[] = {"Hud_StoreButton", "Resources_Tips", "Advertisement_Tips", ""};
// Only these adverts put a mark on the tab when they can be watched.
constexpr std::int32_t calculatedAds[] = {8, 9};
// Serves only as the right-hand number on the refresh button, as in "2/3". Whether a refresh is
// left is decided by RefreshCount().
constexpr int kRefreshesPerDay = 3;

// Opens the store on a page, or turns to that page if the store is already the current view. In
// either case `fill` runs after the page is chosen, so it can override that choice or pick a shop
// with SetTab.
void NewAllShopWidget::Open(int page, const std::function<void(NewAllShopWidget&)>& fill) {
  auto choose = [page, fill](NewAllShopWidget& shop) {
    shop.SetTapPage(page);
    if (fill) fill(shop);
  };
  auto* shown = WidgetManager::Instance().Get<NewAllShopWidget>(kID);
  // An open store is changed in place, without closing and opening it again.
  if (shown && UIManager::Instance().CurrentViewWidgetID() == kID) return choose(*shown);
  if (shown) shown->ForceHide();  // a store that is still closing would not open again
  UIManager::Instance().ChangeToGUIView<NewAllShopWidget>(choose);
}

// ---- Setting up

void NewAllShopWidget::Awake() {
  bool isClosedTest = GameManager::EntryMeta->CBT;  // in a closed test nobody pays real money
  // A first choice, which is corrected below if this shop has no tab.
  currType = isClosedTest ? MultiShopType::HeartShop : MultiShopType::CrystalShop;
  auto shops = ShopWares::Shops();
  std::erase_if(shops, [isClosedTest](const auto& shop) {
    // Adverts have a page of their own, so their shop gets no tab.
    return shop->ShopType() == MultiShopType::AdvertShop ||
           (shop->ShopType() == MultiShopType::CrystalShop && isClosedTest);
  });
  // The shop that is chosen at first may have no tab, for example in other players' towns. The first tab is chosen
  // then.
  auto isShown = [this](const auto& shop) { return shop->ShopType() == currType; };
  // Has to follow the removal above, or a shop without a tab could count as present. If no shop is
  // left, currType stays as it is.
  if (!shops.empty() && std::ranges::none_of(shops, isShown)) {
    currType = shops.front()->ShopType();
    // The ticket type must change together with the shop type, because a tab is marked only if
    // both match.
    currTicketType = shops.front()->TicketShopType();
  }
  MultiShopTab::MakeAll(*tabSlot, *tabs->object, shops, [this](auto shopType, auto ticketShopType) {
    if (IsExpanded()) SetTab(shopType, ticketShopType);
  });
}

void NewAllShopWidget::Start() { SetupViewTransform(object->At("Child")); }

void NewAllShopWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  tabs->Reposition();
  ShowPage();
  // The player's money and tickets decide what can be bought.
  MyAvatarData& me = Me();
  // Skip(1) leaves out the first notification, since ShowPage has just drawn the current state.
  // Each later change redraws the goods, as it may alter which prices can be paid.
  for (engine::Stamp* changedAt : {&me.Money->ChangedAt, &me.Ticket->FxChangedAt, &me.CurrencyShopChangedAt}) {
    changedAt->Skip(1).Subscribe([this] { ChangeState(); }).EndWith(this);
  }
  // The first notification is not skipped here: ShowAdverts also sets the mark on the big tab and
  // starts the waits, which ShowPage does not do.
  me.AdvertsChangedAt.Subscribe([this] { ShowAdverts(); }).EndWith(this);
  // Without data for the pass there is nothing to follow, and the tab's mark is not updated from
  // here.
  if (auto& pass = DataManager::Instance().BattleTicketData) {
    pass->ChangedAt.Subscribe([this] { SetBattleTicketRedNode(); }).EndWith(this);
  }
}

void NewAllShopWidget::OnEndShrink() {
  // These timers would otherwise run on behind the closed store: newDay_ checks the date every
  // second and could send requests, and the others write into the view.
  advertsCountdown_.End();
  newDay_.End();
  advertWaits_.clear();
}

// ---- The pages

void NewAllShopWidget::SetTapPage(int index) {
  // A number out of range goes to the nearest page: with four pages, 7 becomes 3 and -1 becomes 0.
  _curTapIndex = std::clamp(index, 0, static_cast<int>(MaxTapContent.size()) - 1);
  // Before the setup there is no view to draw into. The number is kept, and OnSetupView shows the
  // page.
  if (viewInitialized) ShowPage();
}

void NewAllShopWidget::ShowPage() {
  for (int page = 0; page < std::ssize(MaxTapContent); page++) MaxTapContent[page]->SetActive(page == _curTapIndex);
  if (_curTapIndex == kShopPage) ShowTab();  // the player's money may have changed while another page was shown
  if (_curTapIndex == kAdvertPage) SetOneAddView();
  viewTransform->At("Title")->SetActive(_curTapIndex != kBattleTicketPage);
  // Each page apart from the pass needs a key at its own position in _shopTxtkeys, so the order of
  // the keys has to follow the order of the pages.
  viewTransform->At<Label>("Title/Label")->text =
      _curTapIndex == kBattleTicketPage ? "" : StringUtil::GetUIString(_shopTxtkeys[_curTapIndex]);
  SetInitState(_curTapIndex);
  // The flag is cleared only when the pass page is shown, because the test of the page comes
  // first. Later visits to the page do not send the requests again.
  if (_curTapIndex == kBattleTicketPage && std::exchange(IsFirstBattle, false)) RequestBattleTicket();
}

// Also asks for the season's settings if there are none yet or the season is over. The page updates itself after the
// answer.
void NewAllShopWidget::RequestBattleTicket() {
  auto& pass = DataManager::Instance().BattleTicketData;
  if (!pass || ServerNow() >= pass->EndAt) NetworkHelper::SendGetGetBattleTicketCfgReq();
  NetworkHelper::SendGetBattleTicketInfoReq();
}

void NewAllShopWidget::SetInitState(int index) {
  SceneObject* bigTabs = viewTransform->At("LeftConTap/Slots");
  int position = 0;
  for (auto* tab = bigTabs->FirstChild(); tab; tab = tab->NextSibling(), position++) {
    // The first child of a big tab is its usual look and the second its chosen look, so their
    // order in the template matters. For index 2 the third tab shows its second child.
    SceneObject* usual = tab->FirstChild();
    usual->SetActive(position != index);
    usual->NextSibling()->SetActive(position == index);
  }
}

// The number comes from the touched object, and SetTapPage limits it to the existing pages.
void NewAllShopWidget::OnClikBigTab(SceneObject* tab) { SetTapPage(GUIUtil::NumberOf(*tab)); }

NewLoginEventWidget* NewAllShopWidget::GetEventPage() const {
  // Looks on the event page whichever page is shown, unlike GetBattleTicke, which gives null
  // unless the pass page is the current one.
  return MaxTapContent.empty() ? nullptr : MaxTapContent[kEventPage]->GetComponentInChildren<NewLoginEventWidget>(true);
}

BattleTicketWidget* NewAllShopWidget::GetBattleTicke() const {
  if (_curTapIndex != kBattleTicketPage || MaxTapContent.empty()) return nullptr;
  return MaxTapContent[kBattleTicketPage]->GetComponentInChildren<BattleTicketWidget>(true);
}

void NewAllShopWidget::ChangeState() {
  // The crystals are updated on each page, but the goods only while the shops are shown. ShowPage
  // draws them anew when the player comes back.
  UpdateCrystal();
  if (_curTapIndex == kShopPage) ShowTab();
}

void NewAllShopWidget::SetBattleTicketRedNode() {
  auto& pass = DataManager::Instance().BattleTicketData;
  // This can be called before the view exists, hence the check. Without data for the pass the mark
  // is switched off.
  if (viewTransform) viewTransform->At("LeftConTap/Slots/3/New")->SetActive(pass && pass->ShowMainRedNode());
}

void NewAllShopWidget::OnClickShowDesc() { WidgetManager::Instance().Show(ShopCoinWidget::kID); }

// ---- The shops

void NewAllShopWidget::SetTab(MultiShopType shopType, TicketShopType ticketShopType) {
  currType = shopType;
  currTicketType = ticketShopType;
  // Lets the callback given to Open choose a shop before the store is set up: the choice is kept
  // and drawn later.
  if (viewInitialized) ShowTab();
}

void NewAllShopWidget::UpdateCrystal() {
  viewTransform->At<Label>("MultiContent/Money/Value")->text = ToNumberString(Me().Money->Crystal());
}

void NewAllShopWidget::ShowTab() {
  MultiShopTab::Select(*tabs->object, currType, currTicketType);
  SceneObject* page = viewTransform->At("MultiContent");
  int famePercent = currType == MultiShopType::CrystalShop ? ShopWares::FamePercent() : 0;
  page->At("FameBuff")->SetActive(famePercent > 0);
  page->At<Label>("FameBuff/Label")->text = fmt::format("+{}%", famePercent);
  page->At("RefreshBtn")->SetActive(currType == MultiShopType::CurrencyShop);
  // Clothes have a panel and a list of their own, so exactly one of the two panels is active.
  _multiShopPanel->SetActive(currType != MultiShopType::SkinShop);
  _skinShopPanel->object->SetActive(currType == MultiShopType::SkinShop);
  UpdateCrystal();

  // Must come before the early returns below: the check for a new day belongs to the currency shop
  // and would otherwise go on in another shop.
  newDay_.End();
  ShopWares::Wares wares = ShopWares::Of(currType, currTicketType);
  // Stands in for the goods when the shop has none, and is hidden again as soon as there are some.
  page->At("Empty")->SetActive(wares.empty());
  if (currType == MultiShopType::SkinShop) return SetSkinShop(wares);
  ShopWares::Show(wares, *slots->object);
  if (currType != MultiShopType::CurrencyShop) return;
  const auto& info = Me().currencyShopInfo;
  // Until the shop's data has arrived the label reads "0/3".
  page->At<Label>("RefreshBtn/Label")->text = fmt::format("{}/{}", info ? info->RefreshCount() : 0, kRefreshesPerDay);
  CheckNewDay();
}

// Adds slots until there is one for each piece of clothing.
void NewAllShopWidget::SetSkinShop(const ShopWares::Wares& wares) {
  // The template is itself the first slot of the list. With 5 wares and only the template present,
  // 4 copies are added; with 8 slots present, none is. Slots are not removed here.
  SceneObject* list = _skinShopSlot->object->Parent();
  while (list->ChildCount() < std::ssize(wares)) SceneObject::Instantiate(*_skinShopSlot->object, list);
  ShopWares::Show(wares, *list);
  _skinShopPanel->movement = engine::ScrollView::Movement::Vertical;
}

void NewAllShopWidget::ConClickRefreshShop() {
  const auto& info = Me().currencyShopInfo;
  // Missing shop data counts as no refresh left, so the player gets a message and nothing is sent.
  if (!info || info->RefreshCount() < 1) {
    return AskPlayer::Okay(StringUtil::GetUIString("New_Store_Description_02"), [] {});
  }
  // The screen is covered until the answer: a touch would buy one of the new goods instead of the one that is still
  // shown.
  AskPlayer::YesOrNo(StringUtil::GetUIString("New_Store_Description_01"),
                     [] { NetworkHelper::SendCurrencyShopRefreshReq()->Releasing(CoverScreen(kID)); });
}

// Asks the servers for new goods if the day has changed since the sign-in or the last check, also while the shop is
// open.
void NewAllShopWidget::CheckNewDay() {
  auto fetch = [] {
    // Compares calendar days, not elapsed time: from 23:59 to 00:01 counts as a new day, from
    // 00:01 to 23:59 does not.
    if (Me().ShopFirstTime.Date() == ServerNow().Date()) return;
    // Set before the request, not after the answer. The check runs every second, and each run
    // until the answer would otherwise send another request. It also keeps a redraw through
    // ShowTab, which calls CheckNewDay again, from asking twice.
    Me().ShopFirstTime = ServerNow();
    NetworkHelper::SendCurrencyShopRefreshReq();
  };
  // The first check runs at once, so that goods of the past day are not left for another second;
  // the timer then repeats it each second.
  fetch();
  newDay_ = engine::Timer(1, 1).Subscribe(fetch);
}

// ---- The adverts

void NewAllShopWidget::ShowAdverts() {
  if (_curTapIndex == kAdvertPage) SetOneAddView();
  // The mark is set for the present state, and the waits started below set it again when an advert
  // becomes ready, even if another page is shown.
  SetAdsRedNode();
  for (std::int32_t advertId : calculatedAds) OpenAdsTimeCoroutine(advertId);
}

void NewAllShopWidget::SetOneAddView() {
  ShopWares::Wares wares = ShopWares::Adverts();
  // All places are hidden first, so that a place whose advert is no longer offered does not stay
  // visible.
  for (SceneObject* place : MyAdvisslots->object->Children()) place->SetActive(false);
  for (const auto& ware : wares) {
    // Places are named from 1, wares counted from 0: the ware with Index 0 goes to the place "1".
    // The first ware without a place ends the loop.
    SceneObject* place = MyAdvisslots->object->Find(std::to_string(ware->Index + 1));
    if (!place) break;
    place->SetActive(true);
    place->GetComponent<MultiShopSlot>()->UpdateData(ware);
  }
  CountDownAdverts(wares);
}

// Counts down until all adverts that can be watched again today are ready.
void NewAllShopWidget::CountDownAdverts(const ShopWares::Wares& wares) {
  engine::DateTime readyAt;
  for (const auto& ware : wares) {
    AdvertOffer offer(ware->AdvertId);
    // Keeps the latest time: if one advert is ready at 10:05 and another at 10:20, the countdown
    // runs to 10:20. Adverts that are not cooling down do not count.
    if (offer.IsCoolingDown()) readyAt = std::max(readyAt, offer.ReadyAt());
  }
  // Ended before the early return, or an older countdown would go on writing its label though
  // nothing is cooling down.
  advertsCountdown_.End();
  // A default DateTime stands for "no advert is cooling down", as readyAt is changed only by one
  // that is.
  bool isCoolingDown = readyAt != engine::DateTime();
  _unifiedIntervalIndicator->SetActive(isCoolingDown);
  if (!isCoolingDown) return;
  advertsCountdown_ = Countdown(
      readyAt, 1,
      [this](engine::TimeSpan left) { _unifiedIntervalLabel->text = StringUtil::GetShortTimeSpanString(left); },
      [this] { _unifiedIntervalIndicator->SetActive(false); });
}

void NewAllShopWidget::SetAdsRedNode() {
  // One ready advert of the list is enough for the mark.
  bool isReady = std::ranges::any_of(calculatedAds, [](std::int32_t id) { return AdvertOffer(id).IsReady(); });
  if (viewTransform) viewTransform->At("LeftConTap/Slots/2/New")->SetActive(isReady);
}

void NewAllShopWidget::OpenAdsTimeCoroutine(std::int32_t advertId) {
  engine::DateTime readyAt = AdvertOffer(advertId).ReadyAt();
  // A default time means that there is nothing to wait for, and adverts outside the list do not
  // affect the mark, so no timer is started for either.
  if (std::ranges::find(calculatedAds, advertId) == std::end(calculatedAds) || readyAt == engine::DateTime()) return;
  // A time that has already passed gives 0 instead of a negative delay. If the advert is ready at
  // 12:00:30 and it is now 12:00:00, the timer waits 30 seconds.
  double seconds = std::max((readyAt - ServerNow()).TotalSeconds(), 0.0);
  // Each advert has one entry, so a new wait takes the place of the older one for the same advert
  // and leaves the other advert's wait alone.
  advertWaits_[advertId] = engine::Timer(seconds).Subscribe([this] { SetAdsRedNode(); });
}
