/*
 * Decides which top buttons and banners the HUD shows and which of them carry a mark. Show sets
 * the visibility and then ends in the updates for stock box, first payment and banners, so the row
 * is laid out after its buttons are switched. Notices feed the rotating banners, and a click goes
 * from the banner's URL back to its notice and on through a table of jump functions. Two kinds of
 * waiting keep this current: one timer for the next notice that ends, and one routine per advert
 * that requests new marks once the advert is ready.
 */
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/SpriteAnimation.h"
#include "game/core/GameManager.h"
#include "game/core/ScreenInfo.h"
#include "game/data/DataManager.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/components/paging/LoopTexture.h"
#include "game/ui/screens/events/NewLoginEventWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/UITGridListBuilder.h"
#include "game/ui/screens/hud/UIWeatherHarvestMeter.h"
#include "game/ui/screens/news/AnnouncementDetailWidget.h"
#include "game/ui/screens/ranking/UIIndividualRankingIcon.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "game/ui/screens/shop/ChanceShopWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "schema/design/ChanceShop.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Notice.h"

#include <algorithm>

using engine::DateTime;

static const engine::Declares<MainHUDTopMenu> declaredMainHUDTopMenu("MainHUDTopMenu", [](auto& type) {
  type.Field("bannerLoopTexture", &MainHUDTopMenu::bannerLoopTexture);
  type.Field("weatherHarvestMeter", &MainHUDTopMenu::weatherHarvestMeter);
  type.Field("individualRankingIcon", &MainHUDTopMenu::individualRankingIcon);
  type.Field("headerTGrid", &MainHUDTopMenu::headerTGrid);
  type.Field("baseUIGrid", &MainHUDTopMenu::baseUIGrid);
  type.Field("tGridList", &MainHUDTopMenu::tGridList);
  type.Field("luckyLvTransform", &MainHUDTopMenu::luckyLvTransform);
  type.Field("rankingTransform", &MainHUDTopMenu::rankingTransform);
  type.Field("shopTransform", &MainHUDTopMenu::shopTransform);
  type.Field("paymentFirstTransform", &MainHUDTopMenu::paymentFirstTransform);
  type.Field("pondFishingTransform", &MainHUDTopMenu::pondFishingTransform);
  type.Field("loginEventTransform", &MainHUDTopMenu::loginEventTransform);
  type.Field("missionCenterTransform", &MainHUDTopMenu::missionCenterTransform);
});

namespace {

// Adverts that put a mark on the shop.
constexpr std::int32_t calculatedAds[] = {8, 9};
// Applies only when the screen reports no valid safe area. Otherwise the list builder arranges the
// buttons, and this limit is not set.
constexpr int kHeaderButtonsPerLine = 5;
// The tip moves 71 units further left while the stock box is visible, to make room for it.
constexpr float kTipsBesideStockBoxX = -180, kTipsAloneX = -109;
// Seconds to wait after the end of a notice, so that the servers have ended it, too.
constexpr double kBannerRefreshDelay = 3;

// Battle tickets have a page of their own. Any other kind opens the event page and is handed over
// as its openType, provided that page exists. The callback holds its own copy of the kind, so it
// does not depend on the caller's string.
void OpenBannersPackage(const std::string& kind) {
  if (kind == "BattleTicket") return NewAllShopWidget::Open(NewAllShopWidget::kBattleTicketPage);
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [kind](NewAllShopWidget& shop) {
    if (NewLoginEventWidget* page = shop.GetEventPage()) page->openType = kind;
  });
}

// Picks the announcement of this kind that started last among those that have not ended. If two
// that started on days 1 and 5 are both still running, the one from day 5 opens. On equal start
// times the earlier list entry stays, and without a match nothing opens.
void OpenBannersAnnouncement(const std::string& kind) {
  std::shared_ptr<AnnouncementData> latest;
  for (auto& announcement : Me().AnnouncementList) {
    if (announcement->SonType() != kind || announcement->EndTime() <= ServerNow()) continue;
    if (!latest || announcement->StartTime() > latest->StartTime()) latest = announcement;
  }
  if (!latest) return;
  HUDSupport::OpenView<AnnouncementDetailWidget>([latest](auto& view) {
    view.data = latest;
    view.changeToBasic = true;
  });
}

// Opens the first offer in list order that has a design row, the right kind and time left. The
// shop is opened by the design's ChanceShopID, not by the offer's own item reference.
void OpenBannersChanceShop(const std::string& kind) {
  for (auto& offer : Me().AvatarChanceShopList) {
    auto design = Designs().ChanceShop->Item(offer->SaleItemRef());
    if (!design || offer->ShowType() != kind || offer->ExpireAt() <= ServerNow()) continue;
    return ChanceShopWidget::Offer(design->ChanceShopID());
  }
}

// For each type of notice, the function that opens what its banner leads to.
constexpr std::pair<std::string_view, void (*)(const std::string&)> kBannerJumps[] = {
    {"package", OpenBannersPackage}, {"announce", OpenBannersAnnouncement}, {"chanceshop", OpenBannersChanceShop}};

}  // namespace

void MainHUDTopMenu::Awake() {
  // Leaving early keeps uiTGridListBuilder null. Start and UpdatePosition take that null as the
  // sign that the plain grid is in use, so the builder must not be created on this path.
  if (!GameManager::Screen->IsSafeAreaValid) {
    headerTGrid->maxPerLine = kHeaderButtonsPerLine;
    return;
  }
  uiTGridListBuilder = std::make_shared<land::UITGridListBuilder>(baseUIGrid, headerTGrid.Get(), tGridList);
  uiTGridListBuilder->Build();
}

void MainHUDTopMenu::Start() {
  if (!uiTGridListBuilder) return;
  auto* hud = GetComponentInParent<MainHUDWidget>(true);
  // The builder's layout is renewed each time the HUD announces that it is about to show. The
  // subscription is bound to this component because the callback uses `this`.
  hud->OnPreShowAsObservable().Subscribe([this] { UpdatePosition(); }).EndWith(this);
}

void MainHUDTopMenu::UpdatePosition() { uiTGridListBuilder ? uiTGridListBuilder->Build() : headerTGrid->Reposition(); }

void MainHUDTopMenu::Show(bool ranking, bool loginEvent, bool mission, bool hot) {
  rankingTransform->SetActive(ranking);
  loginEventTransform->SetActive(loginEvent);
  missionCenterTransform->SetActive(mission);
  SwitchActiveByPopFX(hot);

  bool isAtHome = DataManager::Instance().IsInMyTown();
  shopTransform->SetActive(isAtHome);
  pondFishingTransform->SetActive(isAtHome);
  weatherHarvestMeter->SetActive(isAtHome);
  individualRankingIcon->SetActive();

  UpdateStockBox();
  ResetFX();
  // This also repositions the row, so it has to follow every SetActive above and UpdateStockBox. A
  // button switched after it would leave a gap or an overlap until the next layout.
  UpdatePaymentFirst();
  UpdateHotBanner();
}

// Shop, first payment button and weather meter are not touched here and keep the state they had.
void MainHUDTopMenu::Hide() {
  for (SceneObject* button : {GetRankingTarget(), GetLoginEventTarget(), GetStockBoxTarget(), GetMissionCenterTarget(),
                              GetPondFishingTarget()}) {
    button->SetActive(false);
  }
  SwitchActiveByPopFX(false);
  UpdatePosition();
}

void MainHUDTopMenu::SwitchActiveByPopFX(bool active) {
  GetHotTarget()->SetActive(active);
  Element("RBSafe/H/NoticeButton")->SetActive(active);
}

// Either pending purchases or offerwall rewards are enough to show the box. The tip's parent is
// moved rather than the tip itself; its height is kept and its depth set to 0.
void MainHUDTopMenu::UpdateStockBox() {
  const MyAvatarData& me = Me();
  bool hasStock = !me.BillingBox.empty() || !me.OfferwallRewards.empty();
  GetStockBoxTarget()->SetActive(hasStock);
  SceneObject* tips = GetTipIconTarget()->Parent();
  tips->SetLocalPosition({hasStock ? kTipsBesideStockBoxX : kTipsAloneX, tips->LocalPosition().y, 0});
}

void MainHUDTopMenu::UpdatePaymentFirst() {
  auto& events = Me().EventData;
  paymentFirstTransform->SetActive(events && events->IsFirstTopUp());
  UpdatePosition();
}

// Collects the URLs of running notices and sets a timer for the next end, when it calls itself
// again. With notices that end in 60 and 300 seconds, the timer runs after 63 seconds; by then the
// first is filtered out and the next timer aims at the second.
void MainHUDTopMenu::UpdateHotBanner() {
  auto& notices = DataManager::Instance().Notices;
  if (!bannerLoopTexture) return;
  DateTime now = ServerNow(), nextEnd = DateTime::MaxValue();
  std::vector<std::string> urls;
  for (auto& notice : notices) {
    if (notice->endTimer() <= now) continue;
    // Notices that have no URL or have not started yet count here too, although they add no
    // banner.
    nextEnd = std::min(nextEnd, notice->endTimer());
    if (!notice->url().empty() && notice->startTimer() < now) urls.push_back(notice->url());
  }
  // Each call replaces the timer, so repeated redraws do not pile up callbacks. This has to happen
  // before the return for unchanged banners below, or the next end would go unnoticed.
  bannerTimer_.Dispose();
  if (nextEnd != DateTime::MaxValue()) {
    bannerTimer_ = TimerManager::Instance().RunAfter((nextEnd - now).TotalSeconds() + kBannerRefreshDelay,
                                                     GOAction<>::New(object)->OnLive([this] { UpdateHotBanner(); }));
  }
  // Lets the same banners go on. This is called with each redraw of the HUD, and would always begin again with the
  // first banner.
  if (urls.size() > 1 && urls == bannerUrls_) return;
  // Kept for the comparison above, so it must be copied before the list is moved into the banner
  // widget. Lists with no or one URL are handed over on every call.
  bannerUrls_ = urls;
  // The banners are part of the HUD and are destroyed with it, so `this` is still valid in the callback.
  bannerLoopTexture->UpdateData(std::move(urls), [this](const std::string& url) { OnclickHotBanner(url); });
}

void MainHUDTopMenu::OnclickHotBanner(const std::string& url) {
  auto& notices = DataManager::Instance().Notices;
  auto found = std::ranges::find(notices, url, [](auto& notice) { return notice->url(); });
  if (found == notices.end()) return;
  auto notice = *found;
  // A jump type that is not in the table does nothing. The sub-type is passed on as the kind that
  // the jump function looks for.
  for (auto& [type, open] : kBannerJumps) {
    if (type == notice->jumpType()) open(notice->jumpSonType());
  }
}

void MainHUDTopMenu::ResetFX() { rankingTransform->At("FX")->SetActive(false); }

void MainHUDTopMenu::PlayFameFX() { WidgetExtensions::PlayOnce(rankingTransform->At<engine::SpriteAnimation>("FX")); }

void MainHUDTopMenu::UpdateNewFameRanking(bool isUpdate) { HUDSupport::Mark(GetRankingTarget(), isUpdate); }

void MainHUDTopMenu::UpdateNewIcons() {
  HUDSupport::Mark(GetLoginEventTarget(), IsNewEvent());
  HUDSupport::Mark(GetMissionCenterTarget(), IsNewMission());
  HUDSupport::Mark(GetShopTarget(), IsNewShop() || SetAdsRedNode());
  // Marks show only the present state, so a wait is also started for each advert. When it ends, it
  // requests another update of the marks.
  for (std::int32_t advertId : calculatedAds) OpenAdsTimeCoroutine(advertId);
}

bool MainHUDTopMenu::IsNewEvent() const {
  auto& events = Me().EventData;
  return events && std::ranges::any_of(events->EventList, [](auto& event) { return event->IsNew(); });
}

bool MainHUDTopMenu::IsNewMission() const {
  const auto& missions = Me().MissionData;
  return std::ranges::any_of(missions->Missions, [&](auto& mission) { return missions->IsNewMission(mission.first); });
}

bool MainHUDTopMenu::IsNewShop() const {
  auto& pass = DataManager::Instance().BattleTicketData;
  return pass && pass->ShowMainRedNode();
}

bool MainHUDTopMenu::SetAdsRedNode() const {
  return std::ranges::any_of(calculatedAds, [](std::int32_t advertId) { return AdvertOffer(advertId).IsReady(); });
}

// Ignores adverts without a ready time, for which a default DateTime stands, and those not listed
// in calculatedAds.
void MainHUDTopMenu::OpenAdsTimeCoroutine(std::int32_t advertId) {
  DateTime readyAt = AdvertOffer(advertId).ReadyAt();
  if (readyAt == DateTime() || std::ranges::find(calculatedAds, advertId) == std::end(calculatedAds)) return;
  // At most one wait per advert stays alive. Without this stop, every update of the marks would
  // add another routine.
  advertWaits_[advertId].Stop();
  advertWaits_[advertId] = StartRoutine(OpenAdsTime(readyAt));
}

engine::Routine MainHUDTopMenu::OpenAdsTime(DateTime rewardAt) {
  double seconds = (rewardAt - ServerNow()).TotalSeconds();
  // A time that has already passed skips the wait, and the marks are flagged for an update at
  // once.
  if (seconds > 0) co_yield engine::WaitForSeconds(seconds);
  MainHUDWidget::SetDirtyNewIcon();
}
