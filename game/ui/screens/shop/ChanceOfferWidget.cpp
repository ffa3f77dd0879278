/*
 * Runs the screen of a timed offer, for which subclasses supply the picture, the end, the category
 * and the purchase call. OnUpdateView stops the running routines, draws the picture and the price,
 * and starts CheckEndTime, which counts down and hands over to CloseSoon. OnClickPayment looks the
 * offer up again instead of relying on what was drawn. chanceShopRef must be set before the first
 * update, because FindPrice searches by it.
 */
#include "game/ui/screens/shop/ChanceOfferWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/foundation/ServerTime.h"
#include "game/services/ImageDownloader.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shop/SalePrice.h"
#include "schema/design/Billing.h"
#include "schema/wire/Billing.h"

#include <algorithm>

using engine::SceneObject;
using engine::TimeSpan;

static const engine::Declares<ChanceOfferWidget, PopupBaseType1> declaredChanceOfferWidget(
    "ChanceOfferWidget", [](auto& type) {
      type.Operation("OnClickPayment", &ChanceOfferWidget::OnClickPayment);
      for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &ChanceOfferWidget::OnClickClose);
    });

std::shared_ptr<Kivra::SaleItem> ChanceOfferWidget::FindPrice() const {
  return EventOffers::Find(Category(), chanceShopRef);
}

void ChanceOfferWidget::Start() { SetupViewTransform(object->At("Child")); }

void ChanceOfferWidget::OnUpdateView() {
  // ChangeState can bring control here again while the screen is open; without this, a second
  // countdown would run beside the first.
  StopAllRoutines();
  auto picture = FindPicture();
  if (!picture) {
    StartRoutine(CloseSoon());
    return;
  }
  LoadPicture(*picture);
  TItem price = SalePrice::InMoney(FindPrice());
  bool hasPrice = price.type != TItemType::None;
  viewTransform->At<engine::Label>("Button/Label")->text = hasPrice ? ToNumberString(price.count) : "";
  QuestViews::ShowIcon(viewTransform->At("Button/Icon"), hasPrice ? price.Picture() : nullptr);
  TDoubleClickButton::SetPrice(viewTransform->At("Button"), SalePrice::CrystalsIn(price));
  StartRoutine(CheckEndTime());
}

// ---- The offer's picture

void ChanceOfferWidget::LoadPicture(const std::string& address) {
  auto* image = viewTransform->At<engine::TextureWidget>("Image");
  // Once the image has a texture, later updates neither download again nor start the wait panel.
  if (address.empty() || std::shared_ptr<engine::Texture>(image->texture)) return;
  WaitingStart();
  SceneObject* stand = viewTransform->Find("ImageNo");
  if (stand) stand->SetActive(true);
  auto show = [this, image, stand](const std::shared_ptr<engine::Texture>& texture) {
    // Without a texture, ImageNo stays visible, but the waiting ends all the same.
    if (texture) image->texture = texture;
    if (texture && stand) stand->SetActive(false);
    WaitingEnd();
  };
  // `show` holds plain pointers to this screen and its parts, so it may run only while they exist;
  // hence the answer is bound to `object`.
  GameManager::Tools->imageDownloader->Download(address, ImageDownloader::Answer::New(object)->OnLive(show), false,
                                                true);
}

void ChanceOfferWidget::WaitingStart() { viewTransform->At<TWaitPanel>("WaitPanel")->Play(); }
void ChanceOfferWidget::WaitingEnd() { viewTransform->At<TWaitPanel>("WaitPanel")->Stop(); }

// ---- The offer's end

engine::Routine ChanceOfferWidget::CheckEndTime() {
  auto endAt = FindEnd();
  bool hasEnd = endAt && endAt() != engine::DateTime();
  viewTransform->At("Time")->SetActive(hasEnd);
  // A default DateTime means an offer without an end: the screen stays open with no countdown. An
  // empty function instead skips the loop below and closes the screen.
  if (endAt && !hasEnd) co_return;
  while (endAt) {
    // The end is asked for on each pass, so a changed end moves the countdown. If it has already
    // passed, the label shows zero, not a negative time.
    TimeSpan left = endAt() - ServerNow();
    viewTransform->At<engine::Label>("Time/Time")->text =
        StringUtil::GetColonTimeSpanString(std::max(left, TimeSpan()));
    // With 2.4 seconds left the loop waits once more, and at about 1.4 it ends.
    if (left <= TimeSpan::FromSeconds(2)) break;
    co_yield engine::WaitForSeconds(1);
  }
  StartRoutine(CloseSoon());
}

engine::Routine ChanceOfferWidget::CloseSoon() {
  while (currentState != WidgetState::Expanded) co_yield nullptr;
  OnClickClose();
}

// ---- The purchase

void ChanceOfferWidget::OnClickPayment() {
  auto offer = FindPrice();
  if (!IsExpanded() || !offer || !FindPicture() || !FindEnd()) return;
  TItem price = SalePrice::InMoney(offer);
  if (price.type == TItemType::None) return;
  // Only crystals can be left to the servers; other kinds of money are checked here whatever
  // CountsCrystals returns.
  bool isLeftToServers = price.type == TItemType::Crystal && !CountsCrystals();
  if (!isLeftToServers && !SalePrice::CanPayOrShowWay(price, SalePrice::NoHearts::Tell)) {
    // The shop for the missing money has replaced this screen. No banner leads back to the offer for a new level, so
    // that offer is shown again later.
    bool isForLevel = Category() == Kivra::Blueprint::SaleItemCategory::LevelChanceShop;
    if (isForLevel && !IsExpanded()) UIManager::Instance().AddLevelChanceShopPopup();
    return;
  }
  NetworkHelper::Pay([&] { return SendPurchase(offer->ID()); });
}
