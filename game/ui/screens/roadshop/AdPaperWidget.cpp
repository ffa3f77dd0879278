/*
 * Shows the advert paper as a book of sheets and keeps it in step with the cached paper in
 * RoadShopAdvertData. OnUpdateView either shows the cached paper or requests a new one, whose
 * arrival is noticed through UpdatedAt; both ways lead to StartAdPaperWidget. That method copies
 * the wares and notes whether a video and an offer exist, after which PrepagePages works out the
 * number of sheets, creates them and lets FillPages distribute the wares. Turning goes through
 * TurnPage and the page organizer, which reports back so that the arrows can be updated. The lock
 * of the paper data keeps requests from overlapping and blocks turning meanwhile.
 */
#include "game/ui/screens/roadshop/AdPaperWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/social/RoadShopAdvertVisitData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/components/paging/TPageOrganizer.h"
#include "game/ui/framework/components/paging/TPageView.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/roadshop/AdPageSlot.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Constant.h"
#include "schema/design/Level.h"
#include "schema/wire/RoadShop.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using engine::SceneObject;

static const engine::Declares<AdPaperWidget, PopupBaseType1> declaredAdPaperWidget("AdPaperWidget", [](auto& type) {
  type.Field("pageSlotTemplate", &AdPaperWidget::pageSlotTemplate);
  type.Field("pageOrganizer", &AdPaperWidget::pageOrganizer);
  type.Operation("OnClickArrowLeft", &AdPaperWidget::OnClickArrowLeft);
  type.Operation("OnClickArrowRight", &AdPaperWidget::OnClickArrowRight);
  type.Operation("OnClickSkipCache", &AdPaperWidget::OnClickSkipCache);
  type.Operation("OnClickRefreshButton", &AdPaperWidget::OnClickRefreshButton);
  type.Operation("OnClickCover", &AdPaperWidget::OnClickCover);
  type.Operation("OnClickClose", &AdPaperWidget::OnClickClose);
  // Navigating back does the same as the close button.
  type.Operation("OnNavigateBack", &AdPaperWidget::OnClickClose);
});

namespace {

// The video takes the room of this many wares.
constexpr int kVideoPlaces = 2;

std::shared_ptr<RoadShopAdvertData> Paper() { return DataManager::Instance().RoadShopAdvert; }
bool IsReadAtHome() { return DataManager::Instance().IsInMyTown(); }
int MostWares() { return ConstantOf(Kivra::Blueprint::ConstantType::RoadShopAdvertPaperItemCount); }

}  // namespace

void AdPaperWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::NoHUD); }

void AdPaperWidget::Start() {
  // OpenByItself measures its delay from here, so time spent waiting for the paper counts towards
  // it.
  widgetBeginAt = engine::Clock::RealTime();
  // The parts of the refresh bar stay off until UpdateRefreshTime turns them on, which happens
  // only at home. In other towns the bar fades in with nothing on it.
  for (SceneObject* part : object->At("Refresh")->Children()) part->SetActive(false);
  SetupViewTransform(object->At("Child"));
}

void AdPaperWidget::OnSetupView() {
  // PrepagePages shows the arrows again once there are sheets to turn.
  viewTransform->At("Arrow")->SetActive(false);
  object->At<engine::Panel>("Refresh")->alpha = 0;
  viewTransform->At<TWaitPanel>("WaitPanel")->Bind(Paper()->Lock).EndWith(this);
}

void AdPaperWidget::FadeRefresh(float alpha, float seconds, float delay) const {
  auto* panel = object->At<engine::Panel>("Refresh");
  // Ends an earlier fade first. If the paper is closed within a second of opening, the delayed
  // fade-in would otherwise still start and work against the fade-out.
  engine::Tweens::Cancel(panel->object);
  engine::Tweens::Value(panel->object, panel->alpha, alpha, seconds, [panel](float value) {
    panel->alpha = value;
  }).Delay(delay);
}

void AdPaperWidget::OnEndExpand() { FadeRefresh(1, 0.5f, 1); }
void AdPaperWidget::OnBeginShrink() { FadeRefresh(0, 0.3f, 0); }

// ---- The paper

void AdPaperWidget::OnUpdateView() {
  viewTransform->At("Cover")->SetActive(true);
  auto paper = Paper();
  // Skip(1) drops the value that is there on subscribing, so only later changes rebuild the book.
  // The subscription has to exist before the request is sent, or its answer could be missed.
  paper->UpdatedAt.Skip(1).Subscribe([this] { StartAdPaperWidget(Paper()->PaperItems); }).EndWith(whileShown);
  // IsFirstPaperReq becomes true once a paper has come. In another town an expired paper is then
  // shown as it is, while at home expiry alone is enough to request a new one.
  bool asks = paper->IsCacheExpired() && (IsReadAtHome() || !paper->IsFirstPaperReq);
  asks ? SendPaperRequest() : StartAdPaperWidget(paper->PaperItems);
}

void AdPaperWidget::SendPaperRequest() {
  auto paper = Paper();
  // If a request is already under way, nothing is sent, and the view waits for UpdatedAt from that
  // one.
  if (!paper->TryLock()) return;
  // Set only when a paper has come, because in other towns the player cannot request it twice.
  NetworkHelper::SendRoadShopAdvertPaper()->Unlock(paper)->OnSuccess([paper] { paper->IsFirstPaperReq = true; });
}

void AdPaperWidget::StartAdPaperWidget(std::shared_ptr<Kivra::RoadShopAdvertPaper> paper) {
  const auto& town = DataManager::Instance().Town;
  // Visits to other players' towns are recorded, but not the player's own town or the one with
  // NpcTownID. ReloadView does not come through here, so it adds no entry.
  if (!IsReadAtHome() && town->ID != GameConfig::Contents::NpcTownID) {
    DataManager::Instance().GameSession->RoadShopAdvertVisit->AddToHistory(town->ID);
  }
  adProdctInfoList.clear();
  // Without a paper the list stays empty, and the book is still built with its cover and perhaps a
  // video or an offer.
  if (paper) {
    for (const auto& ware : paper->ItemList()) {
      adProdctInfoList.push_back(std::make_shared<AdProductInfo>(AdProductInfo{ware}));
    }
  }
  // Both flags have to be set before PrepagePages, which counts the sheets by them.
  videoAdReady = RewardAds::Find() && RewardAds::Find()->IsReadyRoadShopAd();
  specialItemAdReady = Me().IsExistSpecialItemAdPaper();
  PrepagePages(true);
  viewTransform->At("Cover")->SetActive(false);
}

void AdPaperWidget::PrepagePages(bool autoTurn) {
  // Rounds up to whole pages of four. Nine wares and the video make 11 entries, so 3 pages. Page 1
  // is behind the cover and each further sheet holds two, which with the closing sheet gives (3 +
  // 1) / 2 + 1 = 3 sheets.
  int entries = std::min(static_cast<int>(adProdctInfoList.size()), MostWares()) + (videoAdReady ? kVideoPlaces : 0);
  totalContentPageCount = (entries + slotsPerPage - 1) / slotsPerPage;
  totalPaperCount = (totalContentPageCount + 1) / 2 + 1;
  // With no pages the formula gives a single sheet, the cover. The offer needs a second one.
  if (totalContentPageCount == 0 && specialItemAdReady) totalPaperCount = 2;

  SceneObject* book = viewTransform->At("Pages");
  TransformExtensions::RemoveChildren(book);
  pages.clear();
  for (int number = 0; number < totalPaperCount; number++) {
    SceneObject* sheet = SceneObject::Instantiate(pageSlotTemplate->Root(), book);
    sheet->SetName(fmt::format("{:02}", number));
    auto* page = sheet->GetComponent<AdPageSlot>();
    bool isLast = number + 1 == totalPaperCount;
    page->Init(number, totalPaperCount, totalContentPageCount, videoAdReady && number == 0,
               specialItemAdReady && isLast);
    pages.emplace_back(page);
  }
  // Only now do all sheets have their slots, which UpdateView needs.
  FillPages();
  pageOrganizer->ResetPageDepth();
  pageOrganizer->onTurningPage = [this](TPageView* page) { UpdateArrowEnable(*page); };
  viewTransform->At("Arrow")->SetActive(true);
  // These states fit a closed book. ReloadView corrects them when it opens the book further on.
  viewTransform->At<engine::Button>("Arrow/Left")->SetEnabled(false);
  viewTransform->At<engine::Button>("Arrow/Right")->SetEnabled(totalPaperCount > 0);
  if (IsReadAtHome()) UpdateRefreshTime();
  // Stops a turn that is still pending from an earlier build, or the new book would be turned by
  // it as well.
  StopRoutine(opening);
  if (autoTurn) opening = StartRoutine(OpenByItself());
}

// Puts the wares onto the pages, which begin behind the cover. Wares for which there is no room are left out.
void AdPaperWidget::FillPages() {
  // A negative start leaves the first places free for the video. With nine wares, sheet 0 starts
  // at place 4, skips places 4 and 5, puts wares 0 and 1 into 6 and 7, and sheet 1 takes wares 2
  // to 8.
  int next = videoAdReady ? -kVideoPlaces : 0, count = static_cast<int>(adProdctInfoList.size());
  for (std::size_t number = 0; number < pages.size(); number++) {
    for (int place = number == 0 ? slotsPerPage : 0; place < slotsPerDualPage && next < count; place++, next++) {
      if (next >= 0)
        pages[number]->adList[static_cast<std::size_t>(place)] = adProdctInfoList[static_cast<std::size_t>(next)];
    }
    pages[number]->UpdateView();
  }
}

engine::Routine AdPaperWidget::OpenByItself() {
  double passed = engine::Clock::RealTime() - widgetBeginAt;
  // A paper that is ready after 0.4 seconds waits 0.6 more; one that took longer than the delay
  // opens at once.
  if (passed < AutoTurnDelay) co_yield engine::WaitForRealSeconds(AutoTurnDelay - passed);
  pageOrganizer->TurnNextPage();
}

void AdPaperWidget::ReloadView() {
  videoAdReady = false;
  auto isTurned = [](auto& page) {
    return page->template GetComponent<TPageView>()->pageSide == TPageView::PageSides::Back;
  };
  // Has to be counted before PrepagePages destroys the sheets. Turned sheets show their back, so
  // their count says how far the book is open.
  auto turned = static_cast<int>(std::ranges::count_if(pages, isTurned));
  PrepagePages(false);
  // Without the video there can be fewer sheets: seven wares need 3 with it but only 2 without it.
  turned = std::min(turned, totalPaperCount);
  pageOrganizer->OpenPage(turned);
  if (turned > 0) UpdateArrowEnable(*pages[static_cast<std::size_t>(turned - 1)]->GetComponent<TPageView>());
}

// ---- Turning

void AdPaperWidget::TurnPage(bool next) {
  if (Paper()->IsLocked() || pageOrganizer->GetTurningPage()) return;
  // The next sheet to turn still shows its front, and the one to turn back shows its back.
  auto side = next ? TPageView::PageSides::Front : TPageView::PageSides::Back;
  for (std::size_t number = 0; number < pages.size(); number++) {
    auto* sheet = pages[number]->GetComponent<TPageView>();
    if (!sheet->object->IsActiveSelf() || sheet->pageSide != side) continue;
    // The neighbour is activated before the turn uncovers it. For sheet 0, `number - 1` wraps
    // round to a huge unsigned value, which fails the range check, so nothing is activated.
    std::size_t below = next ? number + 1 : number - 1;
    if (below < pages.size()) pages[below]->object->SetActive(true);
    return sheet->TurnAutomatically();
  }
}

void AdPaperWidget::UpdateArrowEnable(const TPageView& page) const {
  int number = GUIUtil::NumberOf(*page.object);
  bool isOver = page.pageSide == TPageView::PageSides::Back;
  // There is nothing to the left only while sheet 0 lies unturned.
  viewTransform->At<engine::Button>("Arrow/Left")->SetEnabled(number != 0 || isOver);
  // The last sheet can only be turned if the special offer is on its back.
  bool hasOfferBehind = specialItemAdReady && totalContentPageCount == 2 * (totalPaperCount - 1);
  // With 4 pages and an offer there are 3 sheets and 4 == 2 * 2, so sheet 2 can be turned as well.
  // With 3 pages the offer is on the front of sheet 2, and turning ends with sheet 1.
  int last = hasOfferBehind ? totalPaperCount - 1 : std::max(totalPaperCount - 2, 0);
  viewTransform->At<engine::Button>("Arrow/Right")->SetEnabled(number != last || !isOver);
}

// ---- A new paper

void AdPaperWidget::ShowRefresh(std::string_view part, bool shown) const {
  object->At("Refresh")->At(part)->SetActive(shown);
}

void AdPaperWidget::UpdateRefreshTime() {
  int paysFrom =
      BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::RoadShopAdvertRefresh);
  // Skipping the wait for crystals is offered only if the paper came with the full number of
  // wares.
  bool isFull = static_cast<int>(adProdctInfoList.size()) == MostWares();
  bool canSkip = isFull && Me().Level >= paysFrom;
  ShowRefresh("Button", canSkip);
  ShowRefresh("Refresh", false);
  ShowRefresh("Time", true);
  const auto& paper = Paper()->PaperItems;
  engine::DateTime until = paper ? paper->ExpireAt() : engine::DateTime();
  auto show = [this, until](engine::TimeSpan left) {
    auto* time = object->At<engine::Label>("Refresh/Time/Label");
    time->text = StringUtil::GetShortTimeSpanString(std::max(left, engine::TimeSpan()));
    // The price depends on the time left, so it is worked out again at every tick, for the label
    // and for the button.
    std::int32_t price = DataHelper::CalcCrystalOnSkipAdvertPaper(until);
    object->At<engine::Label>("Refresh/Button/Label")->text = ToNumberString(price);
    TDoubleClickButton::SetPrice(object->At("Refresh/Button"), price);
  };
  // When time is up, the button that costs crystals gives way to the free one. `show` is captured
  // by value, because the handler outlives this call.
  renewal = Countdown(until, 1, show, [this, show] {
    show(engine::TimeSpan());
    ShowRefresh("Button", false);
    ShowRefresh("Refresh", true);
  });
}

void AdPaperWidget::OnClickSkipCache() {
  auto paper = Paper();
  if (paper->IsLocked() || !paper->PaperItems) return;
  // Worked out anew at the click rather than taken from the label, which is refreshed only once a
  // second.
  std::int32_t price = DataHelper::CalcCrystalOnSkipAdvertPaper(paper->PaperItems->ExpireAt());
  if (Me().Money->Crystal() < price) return UIManager::Instance().ShowDiamondShopWidget();
  // The result can be ignored, since IsLocked was checked above. The answer to the request
  // releases the lock.
  paper->TryLock();
  NetworkHelper::SendRoadShopAdvertPaperNow(price)->Unlock(paper);
}
