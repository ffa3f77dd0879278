/*
 * Builds one sheet of the advert paper and fills its two sides with wares, a video panel, page
 * numbers and a special offer. AdPaperWidget creates the sheet and calls Init, which makes the
 * eight slots and places the panels, then writes adList and calls UpdateView to hand the wares to
 * the slots. Both click handlers look up the parent paper first, because playing the video
 * rebuilds all sheets and buying the offer closes the paper. The offer's state lives in
 * transSpecialEvent, specialItemEvent and specialItemSlot, which Init fills through ShowPageNumber
 * and ShowSpecialAd.
 */
#include "game/ui/screens/roadshop/AdPageSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/AdvertRequests.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/services/ImageDownloader.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/components/paging/TPageView.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/roadshop/AdItemSlot.h"
#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shop/SalePrice.h"
#include "schema/design/Advert.h"
#include "schema/design/Billing.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<AdPageSlot> declaredAdPageSlot("AdPageSlot", [](auto& type) {
  type.Field("adSlotTemplate", &AdPageSlot::adSlotTemplate);
  type.Field("frontSlot", &AdPageSlot::frontSlot);
  type.Field("backSlot", &AdPageSlot::backSlot);
  type.Field("front", &AdPageSlot::front);
  type.Field("back", &AdPageSlot::back);
  type.Operation("OnClickPlayAd", &AdPageSlot::OnClickPlayAd);
  type.Operation("OnClickBuySpecialItem", &AdPageSlot::OnClickBuySpecialItem);
});

// ---- The sheet

void AdPageSlot::Init(int page, int totalPaperCount, int totalContentPageCount, bool videoAd, bool specialAd) {
  // Runs once on a new sheet: a second call would add eight more slots and move the back grid down
  // again. The last sheet is found by count, so with 3 sheets it is page 2.
  bool isFirstPage = page == 0, isLastPage = page + 1 == totalPaperCount;
  showVideoAd = videoAd;
  front->At("Frame")->SetActive(!isFirstPage);
  front->At("Cover")->SetActive(isFirstPage);
  for (std::size_t place = 0; place < slots.size(); place++) {
    // Places 0 to 3 go to the front and 4 to 7 to the back, the same numbering that FillPages uses
    // for adList. The cover sheet gets front slots too, but they receive no wares and stay hidden.
    auto* grid = place < AdPaperWidget::slotsPerPage ? frontSlot.Get() : backSlot.Get();
    slots[place] = SceneObject::Instantiate(adSlotTemplate->Root(), grid->object);
    slots[place]->SetName(fmt::format("{:02}", place));
  }
  frontSlot->Reposition();
  backSlot->Reposition();
  back->At("VideoAd")->SetActive(videoAd);
  if (videoAd) {
    // Find() is not checked for null here, because AdPaperWidget passes `videoAd` as true only
    // after it has found RewardAds and a ready video.
    const auto& advert = RewardAds::Find()->roadShopAdvertRef;
    back->At<Label>("VideoAd/Reward/Crystal/Value")->text = ToNumberString(advert ? advert->Crystal() : 0);
    engine::Vector3 below = backSlot->object->LocalPosition();
    // Moves the wares down by the height of one row, to make room for the video.
    below.y -= backSlot->cellHeight;
    backSlot->object->SetLocalPosition(below);
  }

  // Every side of a sheet but the cover is a page. The special offer goes onto the first page that has no wares.
  for (auto& side : {front, back}) side->At("SpecialAd")->SetActive(false);
  // The cover gets a number beyond the count, so it shows no page number. Otherwise sheet 1 has
  // pages 2 and 3, and the back of sheet 0 is page 1. The front has to come first, as the first
  // free side takes the offer.
  ShowPageNumber(front, isFirstPage ? totalContentPageCount + 1 : 2 * page, totalContentPageCount, specialAd);
  ShowPageNumber(back, 2 * page + 1, totalContentPageCount, specialAd);
  // The last sheet may be turned only to reach an offer on its back. This has to follow both
  // ShowPageNumber calls, because ShowSpecialAd is what activates the panel that is tested here.
  if (isLastPage && (!specialAd || front->At("SpecialAd")->IsActiveSelf())) {
    GetComponent<TPageView>()->DisablePageTurn();
  }
}

void AdPageSlot::ShowPageNumber(const engine::Ref<SceneObject>& side, int number, int count, bool specialAd) {
  bool hasWares = number <= count;
  side->At("PageNo")->SetActive(hasWares);
  side->At<Label>("PageNo")->text = fmt::format("- {} / {} -", number, count);
  // Once transSpecialEvent is set, a side has taken the offer and the other one leaves it alone.
  // With 2 pages in all, sheet 1 has wares on its front (2) and the offer on its back (3); with 1
  // page the front takes it.
  if (hasWares || !specialAd || transSpecialEvent) return;
  transSpecialEvent = side->At("SpecialAd");
  ShowSpecialAd();
}

void AdPageSlot::UpdateView() {
  for (std::size_t place = 0; place < slots.size(); place++) {
    // Each slot gets its entry even if that is nullptr, which hides the slot.
    slots[place]->GetComponent<AdItemSlot>()->UpdateView(adList[place]);
  }
  // Looks at both sides together, so a sheet with wares in front and a bare back does not show the
  // text.
  bool isEmpty = std::ranges::none_of(adList, [](auto& ad) { return ad != nullptr; }) && !showVideoAd;
  back->At("Empty")->SetActive(isEmpty);
  if (isEmpty) back->At("PageNo")->SetActive(false);
}

// ---- The video

void AdPageSlot::OnClickPlayAd() {
  auto* paper = GetComponentInParent<AdPaperWidget>();
  RewardAds* adverts = RewardAds::Find();
  if (!paper || !adverts) return;
  if (adverts->IsReadyRoadShopAd()) {
    adverts->PlayRoadShopAd();
  } else {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_OutOfAdvert");
    if (adverts->roadShopAdvertRef) NetworkHelper::SendAdvertFailRewardCollect(adverts->roadShopAdvertRef->ID());
  }
  // This destroys the sheet on which the button was clicked, so nothing of this object may be used
  // afterwards. The video is gone from the new sheets whether it played or not.
  paper->ReloadView();
}

// ---- The special offer

std::shared_ptr<Kivra::SaleItem> AdPageSlot::SpecialOffer() const {
  // Needs specialItemSlot to be set; both callers check that first.
  return EventOffers::Find(Kivra::Blueprint::SaleItemCategory::SpecialItemEventSlot, specialItemSlot->SaleItemRef());
}

void AdPageSlot::ShowSpecialAd() {
  // The panel is activated only at the very end, so an event that is missing or has no slots
  // leaves it hidden, as Init set it.
  specialItemEvent = Me().GetSpecialAdItem();
  if (!specialItemEvent || specialItemEvent->SlotList().empty()) return;
  specialItemSlot = specialItemEvent->SlotList().front();
  SceneObject* panel = transSpecialEvent.Get();

  using Bought = Kivra::AvatarSpecialItemEvent;
  auto purchases =
      FindBy(Me().AvatarSpecialItemEventList, &Bought::SpecialItemEventRef, specialItemEvent->SpecialItemEventRef());
  int bought = 0;
  bool isSoldOut = false;
  if (purchases && !purchases->SlotList().empty()) {
    bought = purchases->SlotList().front()->BuyCount();
    // Sold out means that the purchases for this very slot have reached its limit: with a limit of
    // 3, a count of 2 still leaves the offer open. Without any purchases the count is 0 and the
    // offer is open.
    isSoldOut = std::ranges::any_of(purchases->SlotList(), [this](auto& slot) {
      return slot->Slot() == specialItemSlot->Slot() && slot->BuyCount() >= specialItemSlot->PurchaseCount();
    });
  }

  SceneObject* time = panel->At("RemainTime");
  time->SetActive(!isSoldOut);
  if (!isSoldOut) {
    engine::DateTime end = specialItemEvent->EndAt();
    auto show = [time, end](engine::TimeSpan) {
      time->At<Label>("Label")->text = StringUtil::GetStringRemainTime(end, false);
    };
    // The handlers hold a plain pointer to a child of this sheet, so the countdown is kept in a
    // field of the sheet.
    offerEnds_ = Countdown(end, 1, show, [time] { time->SetActive(false); });
  }
  auto* picture = panel->At<engine::TextureWidget>("BG");
  // Cleared first, so that the picture stays blank while the download runs and also if it brings
  // no texture.
  picture->texture = nullptr;
  if (GameManager::Tools && !specialItemEvent->ImageUrl().empty()) {
    auto answer = ImageDownloader::Answer::New(picture->object)->OnLive([picture](auto texture) {
      if (texture) picture->texture = texture;
    });
    GameManager::Tools->imageDownloader->Download(specialItemEvent->ImageUrl(), answer, false, true);
  }

  auto offer = SpecialOffer();
  TItem price = SalePrice::InMoney(offer);
  bool isForRealMoney = offer && offer->Payment() > 0;  // the game does not take real money
  int most = specialItemSlot->PurchaseCount();
  // A limit of 1 needs no counter. One of three bought passes "1" and "3" to the text.
  panel->At<Label>("Label")->text =
      most < 2 ? "" : StringUtil::GetUIString("Event_BuyCount", std::to_string(bought), std::to_string(most));
  SceneObject* buy = panel->At("Buy");
  TDoubleClickButton::BeforeCrystals(buy)->SetEnabled(price.type == TItemType::Crystal);
  buy->GetComponent<TButtonEnabler>()->enableButton = !isSoldOut && !isForRealMoney;
  bool hasPrice = price.type != TItemType::None && !isForRealMoney;
  // The order matters: a sold-out offer says so even if it costs real money, and an offer without
  // a price gets an empty label.
  buy->At<Label>("Label")->text = isSoldOut        ? StringUtil::GetUIString("BTN_Paid")
                                  : isForRealMoney ? StringUtil::GetUIString("BTN_Payment")
                                  : hasPrice       ? ToNumberString(price.count)
                                                   : "";
  buy->At("Icon")->SetActive(!isSoldOut && hasPrice);
  if (hasPrice) buy->At<engine::TextureWidget>("Icon")->texture = price.Picture();
  panel->SetActive(true);
}

// Closing the paper destroys this object, so its fields are read before.
void AdPageSlot::OnClickBuySpecialItem() {
  auto* paper = GetComponentInParent<AdPaperWidget>();
  if (!specialItemSlot || !paper || !paper->IsExpanded()) return;
  TItem price = SalePrice::InMoney(SpecialOffer());
  std::int32_t saleItemRef = specialItemSlot->SaleItemRef();
  UIManager::Instance().ChangeToBasicState();
  // The paper is closed before this check, so that closing it does not also take away what
  // CanPayOrShowWay opens for a player who cannot pay.
  if (price.type == TItemType::None || !SalePrice::CanPayOrShowWay(price, SalePrice::NoHearts::Tell)) return;
  NetworkHelper::SendSpecialItemEventBuy(saleItemRef);
}
